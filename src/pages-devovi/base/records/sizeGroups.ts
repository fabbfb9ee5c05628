/*
 * Keeps size groups and their slots in a reactive layout that the caller shows and edits. A chosen
 * size goes into the layout at once and into a list of pending changes; a save then reads the
 * server's layout, puts the pending changes on top and writes it back as a whole. Opening or
 * closing a group is a separate update of one row, but it waits in the same queue. For both,
 * `outcomeOf` also gets a function that reads the layout again and compares.
 */
import { reactive } from 'vue'
import { envelopeOf, getCommData, query, rowsOf, runChange, upCommData } from '@/api/comm'
import { alert, whileLoading } from '@/components/dialogs'
import { optionOf, type Option } from '@/editor/fields/choices'
import { changeSet, write } from '@/saving/changeSets'
import { outcomeOf, type Outcome } from '@/saving/outcome'
import { sameKey, withoutBraces } from '@/saving/records'
import { Failure } from '@/utils/failure'
import { flagIn, type Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'

type Size = Option | undefined

export interface SizeGroup extends Option {
  closed: boolean
  slots: Size[]
}

/** What the user has put into a slot, and what stood there before. */
interface Change {
  /**
   * The key and not the object, because each save replaces the group objects.
   */
  group: SizeGroup['key']
  slot: number
  seen: Size
  size: Size
}

const slotCount = 16

const groupIn = (groups: readonly SizeGroup[], key: SizeGroup['key']) => groups.find((one) => sameKey(one.key, key))

const holds = (groups: readonly SizeGroup[], { group, slot }: Change, size: Size) =>
  sameKey(groupIn(groups, group)?.slots[slot]?.key, size?.key)

/**
 * Opens all groups with their slots. A save writes all of them at once, so it first reads what the server has by then.
 */
export async function openSizeGroups(signal?: AbortSignal) {
  const layout = reactive(await loadLayout(signal))
  const { groups } = layout
  /** Changes that the server doesn't have yet. The user goes on seeing them, and every save sends them again. */
  let changes: readonly Change[] = []

  async function saveChanges(): Promise<Outcome> {
    const now = await loadLayout()
    // A change is overtaken if its group is gone, or if the server's slot holds neither a size
    // that the user saw there nor one that the user put there. Say the slot showed A and the user
    // chose B, then C: A, B or C on the server is fine, since an earlier save may have got
    // through, but D drops both changes.
    const overtaken = changes.filter((change) => {
      if (!groupIn(now.groups, change.group)) return true
      const known = changes.filter(({ group, slot }) => group === change.group && slot === change.slot)
      return !known.some(({ seen, size }) => holds(now.groups, change, seen) || holds(now.groups, change, size))
    })
    // `putSize` makes a new array instead of adding to this one, so `sent` stays exactly what this
    // save writes.
    const sent = (changes = changes.filter((change) => !overtaken.includes(change)))
    // Applied in order, so the later of two changes to a slot wins. The group is there, as changes
    // without one were dropped above.
    for (const { group, slot, size } of sent) groupIn(now.groups, group)!.slots[slot] = size
    // Refilled in place, because the caller holds this same array. Nothing is awaited since the
    // changes were filtered, so a size chosen during the read is still on the screen.
    groups.splice(0, groups.length, ...now.groups)
    layout.total = now.total
    if (overtaken.length) tell('该序号已被其他人修改，请查看后重新选择')
    if (!sent.length) return 'refused'

    // Of several changes to a slot, only the last one is written.
    const written = sent.map((change) => ({ ...change, size: groupIn(now.groups, change.group)!.slots[change.slot] }))
    const outcome = await outcomeOf(
      () => saveLayout(now.groups),
      async () => {
        const { groups } = await loadLayout()
        return written.every((change) => holds(groups, change, change.size))
      },
    )
    // Compared by object, so a change made during the write stays pending even if it concerns the
    // same slot.
    if (outcome === 'done') changes = changes.filter((change) => !sent.includes(change))
    return outcome
  }

  // Saves run one after the other, so that an older layout never replaces a newer one.
  let last: Promise<unknown> = Promise.resolve()
  function inTurn(save: () => Promise<Outcome>): Promise<unknown> {
    const before = last
    // Failures are handled before the promise becomes `last`, so a failed save doesn't keep the
    // next from running.
    return (last = whileLoading('加载中...', () => before.then(save)).then(tellOutcome, tellFailure))
  }

  return {
    groups,
    get total() {
      return layout.total
    },
    putSize(group: SizeGroup, slot: number, size: Size) {
      // The caller may hold a group object that a save has replaced since, so the current one is
      // looked up by key. `seen` must be read before the slot is overwritten.
      const { key, slots } = groupIn(groups, group.key) ?? group
      changes = [...changes, { group: key, slot, seen: slots[slot], size }]
      slots[slot] = size
      return inTurn(saveChanges)
    },
    setClosed: ({ key }: SizeGroup, closed: boolean) =>
      inTurn(async () => {
        const row = { FKey: { value: withoutBraces(key) }, FClosed: write(Number(closed)), __type: 'update' } as const
        const outcome = await outcomeOf(
          () => upCommData({ list: [changeSet('bas_Items', [row])] }),
          async () => groupIn((await loadLayout()).groups, key)?.closed === closed,
        )
        // Looked up after the wait, because an earlier save in the queue may have replaced the
        // objects. The flag changes only once the update is done.
        const group = groupIn(groups, key)
        if (outcome === 'done' && group) group.closed = closed
        return outcome
      }),
  }
}

async function loadLayout(signal?: AbortSignal) {
  const [reply, filled] = await Promise.all([
    getCommData(envelopeOf({ file: 'GetSizeGroupKindList.Sql', type: 'IPHONE_Comm' }), { signal }),
    query('SizeGroupList.sql', 'IPHONE_Comm', undefined, { signal }),
  ])
  const groups = rowsOf(reply).map((row) => groupOf(row, filled))
  return { groups, total: (reply.main && reply.main.total) ?? groups.length }
}

function groupOf(row: Row, filled: readonly Row[]): SizeGroup {
  const group = optionOf(row)
  const sizes = filled.filter((size) => size.FSizeKey && sameKey(size.FSizeGroupKey, group.key))
  const slots = Array.from({ length: slotCount }, (_, at) => {
    // `FSNCode` counts from 1 and the slots from 0, so code 3 fills index 2. Codes outside 1 to 16
    // are left out, and of two sizes with one code the first counts.
    const size = sizes.find((size) => Number(size.FSNCode) === at + 1)
    return size && optionOf(size, 'FSizeKey', 'FSizeName')
  })
  return { ...group, closed: flagIn(row, 'FClosed'), slots }
}

function saveLayout(groups: readonly SizeGroup[]) {
  const used = groups.filter(({ slots }) => slots.some(Boolean))
  // Gaps are written as null to keep the positions, and those at the end are cut: A in slot 1 and
  // B in slot 3 give `A,null,B`.
  const sizesOf = ({ slots }: SizeGroup) =>
    slots
      .map((size) => (size ? withoutBraces(size.key) : 'null'))
      .join()
      .replace(/(,null)+$/, '')
  // Both lists follow the order of `used`: the nth part between bars belongs to the nth key.
  return runChange('UpateSizeGroupInfo.sql', 'IPHONE_Comm', {
    $rep_SizeGroupList$: quoted(used.map(({ key }) => withoutBraces(key)).join()),
    $rep_SizeList$: quoted(used.map(sizesOf).join('|')),
  })
}

const tell = (text: string) => void alert(text, { title: '错误' })

const tellUnsaved = (reason: string) => tell(`${reason}。此次修改没有保存，请检查网络后再操作一次`)

function tellOutcome(outcome: Outcome): void {
  if (outcome === 'failed') tellUnsaved('请求失败')
  else if (outcome === 'unknown') tell('无法确认此次修改是否已保存，请检查网络后再操作一次')
}

function tellFailure(thrown: unknown): void {
  const { isTold, message } = Failure.of(thrown)
  if (!isTold) tellUnsaved(message)
}
