/*
 * Runs one list from its definition and returns the state and actions for the screen to draw.
 * Typed text, segment and sort order feed a single paged search, whose rows feed the ticks.
 * `search` applies changed inputs, or clears the rows while the typed text itself is the answer. A
 * tapped row, the ticks or that text go through `answer`, which closes the screen with the result;
 * in 'browse' mode it does nothing.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { alert, ask, toast } from '@/components/dialogs'
import { chooseOne } from '@/components/sheets'
import { copyText } from '@/platform/clipboard'
import { outcomeOf, runWrite } from '@/saving/outcome'
import { recordIn } from '@/screens/params'
import { onceAllIsRead, readIntoScreen } from '@/screens/reading'
import { open } from '@/screens/stack'
import { useScreen } from '@/screens/useScreen'
import { abandoned, tellFailure } from '@/utils/failure'
import { rememberedSort } from '@/utils/rememberedSort'
import { withColumns, type Row } from '@/utils/rows'
import { useSearch } from '@/utils/search'
import type { Picked } from './answer'
import { watchForDeletion } from './deletion'
import { modeOf } from './mode'
import { byCodeAndName, findRows, firstOrder, searchFor } from './source'
import type { ListDef, ListSource, Segment } from './types'
import { useTicks } from './useTicks'

/** All that a list does; `ListScreen` draws it. */
export function useList(def: ListDef) {
  const screen = useScreen()
  const { param } = screen
  if (!def.source && !def.rows) throw new Error(`${screen.route}: a list needs a source or rows`)
  if (def.title !== undefined) screen.setTitle(def.title, String(def.module ?? ''))

  // The definition's mode wins over the route. Without one, select=true with multiple=false gives
  // 'one', and select=true with an empty multiple gives 'many'.
  const mode = def.mode ?? modeOf(param)
  const choosing = mode !== 'browse'
  // Handed-over rows still get a placeholder source, so the segment and sort code below has an
  // entry to work with. The search returns the rows before it would query that file.
  const sources = [def.source ?? { file: '' }].flat() as (ListSource & Partial<Segment>)[]
  const segment = ref(0)
  const source = computed(() => sources[segment.value]!)

  // Segments that are sorted by columns of their own have an order of their own, which lasts for one visit.
  const sorts = sources
    .filter((each, at) => !at || each.sort)
    .map(({ sort, order }, _, { length }) =>
      rememberedSort(sort ?? byCodeAndName(), order ?? firstOrder, length > 1 ? '' : screen.route, param('kind')),
    )
  const sorting = computed(() => sorts[segment.value] ?? sorts[0]!)
  /** The segments share the sort button, which names the last choice. */
  const lastSorted = shallowRef(sorting.value)

  const typedText = ref('')
  const text = computed({
    get: () => typedText.value,
    set(typed) {
      typedText.value = typed
      // With `fuzzy` on, typing starts no search even in a live list; the confirm key then
      // searches or answers.
      if (def.live && !fuzzy.value) search()
    },
  })
  /** Without the blanks that a pasted text often has at its ends. */
  const searchText = computed(() => typedText.value.trim())
  const paged = useSearch((signal) => {
    const { rows, pageSize, totals } = def
    if (rows) return { size: Infinity, page: async () => findRows(rows, searchText.value) }
    return searchFor(source.value, signal, searchText.value, sorting.value.sort.value.orderBy, pageSize, totals?.file)
  })
  // Before the sum has arrived, `facts` runs on an empty row just to get the labels, so it must
  // cope with missing columns. The values show as dashes until then.
  const totals = computed(() => {
    const sum = paged.totals.value
    const facts = Object.entries(def.totals?.facts(sum ?? {}) ?? {})
    return Object.fromEntries(facts.map(([label, value]) => [label, sum ? String(value) : '—']))
  })

  /** The typed text itself is the answer, not chosen rows. A list with an `answer` of its own takes rows only. */
  const fuzzy = ref(false)
  const textIsAnswer = computed(() => fuzzy.value && choosing && !def.answer)
  const search = () => (textIsAnswer.value ? paged.clear() : void paged.reload())
  watch(fuzzy, search)
  watch(segment, () => {
    paged.clear()
    search()
  })
  void paged.reload()
  screen.onReload(() => void paged.refresh())

  function clear(): void {
    // A list that serves one purpose keeps its order, since its user is used to it.
    if (!def.mode) sorting.value.reset()
    // Set directly, since the setter of `text` would start a search of its own in a live list,
    // besides the one below.
    typedText.value = ''
    search()
  }

  async function chooseSort(): Promise<void> {
    if (!(await sorting.value.choose())) return
    lastSorted.value = sorting.value
    search()
  }

  const ticks = useTicks(paged.rows)

  // With 20 of 45 found rows loaded, a search text makes this load the rest and tick all 45;
  // without a text it ticks the 20. When all shown rows are ticked already, it drops every tick,
  // including those on rows not shown.
  async function tickAll(): Promise<void> {
    if (ticks.all.value) return void ticks.set([])
    if (searchText.value && !def.rows) {
      const searched = searchText.value
      await readIntoScreen('加载中...', async () => {
        await paged.reloadWhole()
        // The loaded rows count only if loading ended idle and the text is still the one searched
        // for. Otherwise they could be incomplete or belong to another text.
        if (paged.state.value !== 'idle' || searchText.value !== searched) throw abandoned()
      })
    } else if (!def.rows) {
      toast('仅搜索框有内容时，全选才会选择全部分页内容')
    }
    ticks.set(paged.rows.value)
  }

  async function answer(chosen = def.keepsTicks ? ticks.everything() : ticks.shown()): Promise<void> {
    if (!choosing) return
    if (def.needed && !chosen.length) return alert(def.needed)
    // A typed " 甲 " becomes one row with 甲 as both code and name.
    const data = textIsAnswer.value ? [{ FCode: searchText.value, FName: searchText.value }] : chosen
    // `fuzzy` comes last, so it overrides a field of that name in the opener's options.
    const option = { ...recordIn(screen.params.selectOption), fuzzy: textIsAnswer.value }
    try {
      const picked: Picked | undefined = def.answer ? await def.answer(data) : { data, option }
      if (picked) screen.close(picked)
    } catch (failure) {
      // The screen stays open and the ticks are kept, so the same choice can be confirmed again.
      tellFailure(failure, '读取失败，请检查网络后重试')
    }
  }

  // 'marked' replaces the whole set, so at most one row is marked, while 'many' flips just the
  // tapped row.
  function tap(row: Row): void {
    if (mode === 'one') void answer([row])
    else if (mode === 'many') ticks.toggle(row)
    else if (mode === 'marked') ticks.set([row])
  }

  function cancel(): void {
    if (!def.cancelStays) return screen.close()
    ticks.set([])
    search()
  }

  const openRecord = (row: Row) => def.edit && void open(def.edit.route, { [def.edit.key]: row.FKey })

  async function copy(row: Row): Promise<void> {
    const texts = Object.entries(def.copy!(row))
    const at = await chooseOne(texts.map(([label]) => label))
    if (at === undefined) return
    await copyText(texts[at]![1])
    toast('已复制')
  }

  /** Shows the new picture in its row without loading the list again. */
  function showNewPicture(key: string, picture: number, stored: string): void {
    // Picture 1 goes to the first column, any other number to the second. Keys are compared as
    // text, so FKey 7 matches "7".
    const column = def.pictureColumns![picture === 1 ? 'first' : 'second']
    paged.rows.value = paged.rows.value.map((row) =>
      String(row.FKey) === key ? withColumns(row, { [column]: stored }) : row,
    )
  }

  async function remove(row: Row): Promise<void> {
    const { question, run } = def.remove!
    // Takes the source before asking, so a change of segment during the question doesn't change
    // which list is watched.
    const isGone = watchForDeletion(source.value, row)
    if (!(await ask({ text: question }))) return
    const outcome = await runWrite('删除', () => outcomeOf(() => run(row), isGone))
    // A refusal may be the answer to a second copy of the request, which the phone sent by itself.
    if (outcome !== 'failed') void paged.refresh()
  }

  return {
    mode,
    choosing,
    sources,
    segment,
    source,
    text,
    fuzzy,
    textIsAnswer,
    totals,
    paged,
    ticks,
    clear,
    tickAll,
    // Takes no arguments, so an event from a button can't end up as the chosen rows.
    answer: () => onceAllIsRead(answer),
    tap,
    cancel,
    openRecord,
    copy,
    showNewPicture,
    remove,
    sort: computed(() => lastSorted.value.sort.value.orderByText),
    chooseSort,
    create: () => void open(def.create!.route),
    /** The keyboard's confirm key. */
    confirmText: () => (textIsAnswer.value ? void answer() : search()),
  }
}

export type List = ReturnType<typeof useList>
