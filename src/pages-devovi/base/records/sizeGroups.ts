import { reactive } from 'vue'
import { envelopeOf, getCommData, query, rowsOf, run, upCommData, type Row } from '@/api/comm'
import { alert, whileLoading } from '@/components/dialogs'
import { optionOf, type Option } from '@/editor/fields/choices'
import { changeSet, write } from '@/saving/changeSets'
import { reasonOf } from '@/saving/outcome'
import { sameKey, withoutBraces } from '@/saving/records'
import { toNumber } from '@/utils/numbers'
import { isTold } from '@/utils/request'
import { quoted } from '@/utils/sql'

export interface SizeGroup extends Option {
  closed: boolean
  slots: (Option | undefined)[]
}

const slotCount = 16

/** All groups with their slots. A save writes the whole layout, so there is none until all of it was read. */
export async function openSizeGroups() {
  const reply = await getCommData(envelopeOf({ file: 'GetSizeGroupKindList.Sql', type: 'IPHONE_Comm' }))
  const filled = await query('SizeGroupList.sql', 'IPHONE_Comm')
  const groups = reactive(rowsOf(reply).map((row) => groupOf(row, filled)))

  // One at a time, so that an older layout never lands last.
  let last: Promise<unknown> = Promise.resolve()
  function inTurn(save: () => Promise<unknown>): Promise<unknown> {
    const before = last
    return (last = whileLoading('加载中...', () => before.then(save)).catch(tellFailure))
  }

  return {
    groups,
    total: (reply.main && reply.main.total) ?? groups.length,
    /** The slot keeps the change whatever becomes of the save: the next one sends it again. */
    put(group: SizeGroup, slot: number, size: Option | undefined) {
      group.slots[slot] = size
      return inTurn(() => saveLayout(groups))
    },
    setClosed: (group: SizeGroup, closed: boolean) =>
      inTurn(async () => {
        const row = {
          FKey: { value: withoutBraces(group.key) },
          FClosed: write(Number(closed)),
          __type: 'update',
        } as const
        await upCommData({ list: [changeSet('bas_Items', [row])] })
        group.closed = closed
      }),
  }
}

function groupOf(row: Row, filled: readonly Row[]): SizeGroup {
  const own = filled.filter(({ FSizeGroupKey, FSizeKey }) => FSizeKey && sameKey(FSizeGroupKey, row.FKey))
  const slots = Array.from({ length: slotCount }, (_, at) => {
    const size = own.find(({ FSNCode }) => Number(FSNCode) === at + 1)
    return size && optionOf(size, 'FSizeKey', 'FSizeName')
  })
  return { ...optionOf(row), closed: toNumber(row.FClosed) === 1, slots }
}

function saveLayout(groups: readonly SizeGroup[]) {
  const used = groups.filter(({ slots }) => slots.some(Boolean))
  const sizesOf = ({ slots }: SizeGroup) =>
    slots
      .map((size) => (size ? withoutBraces(size.key) : 'null'))
      .join()
      .replace(/(,null)+$/, '')
  return run('UpateSizeGroupInfo.sql', 'IPHONE_Comm', {
    $rep_SizeGroupList$: quoted(used.map(({ key }) => withoutBraces(key)).join()),
    $rep_SizeList$: quoted(used.map(sizesOf).join('|')),
  })
}

function tellFailure(failure: unknown): void {
  if (!isTold(failure))
    void alert(`${reasonOf(failure)}。此次修改可能没有保存，请检查网络后再操作一次`, { title: '错误' })
}
