/*
 * Supplies the fields, columns and saving steps that the editors for goods and materials share.
 * Some fields are finished objects, while others are only property sets that each editor completes
 * in its own way. code, remark and photos are also used inside articleColumns and article, so an
 * editor must show these same objects for their values to be saved.
 */
import { query, run, type Asker } from '@/api/comm'
import type { Attributes } from '@/api/records'
import { linkStylePicture } from '@/common/stylePicture'
import { author } from '@/editor/columns'
import { choice, noOption, optionsOf, takeOption, type ChoiceField, type Option } from '@/editor/fields/choices'
import { pictures } from '@/editor/fields/pictures'
import { amount, text, type TextField } from '@/editor/fields/texts'
import { setValue, valueOf } from '@/editor/form'
import type { Declaration, Form } from '@/editor/types'
import { sameKey } from '@/saving/records'
import type { Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'

// What goods and materials have in common.

export const code = text({ label: '货号', from: 'FMaterialCode', required: true, longest: 20 })
export const nameLine = { label: '货名', from: 'FMaterialName', required: true } as const
export const mnemonicLine = { label: '助记码', from: 'FCode00' }
export const remark = text({ label: '备注', from: 'FRemark', trimmed: true })
export const photos = pictures({ label: '图片', slots: [{ from: 'FPicPath1' }, { from: 'FPicPath2' }] })

/**
 * The column says closed while the switch says enabled, so on is sent as 0 and off as 1. reversed
 * and sent belong together and must be changed together.
 */
export const statusLine = {
  label: '状态',
  from: 'FClosed',
  reversed: true,
  blank: true,
  words: { on: '启用', off: '停用' },
  sent: (on: boolean) => (on ? 0 : 1),
} as const

/** Takes labels by their columns, and gives a field for each. */
export const amounts = (labels: Record<string, string>): Record<string, TextField> =>
  Object.fromEntries(Object.entries(labels).map(([column, label]) => [column, amount(label, column)]))

export const referencePrices = amounts({ FRefPrice01: '参考进价', FRefPrice02: '参考售价' })

/** An attribute that the record holds by key and name: FYearKey and FYearName for the stem FYear. */
export const attribute = (label: string, stem: string, rows?: Row[], required?: true) =>
  choice({ label, half: true, required, from: { key: `${stem}Key`, name: `${stem}Name` }, options: optionsOf(rows) })

interface Sorting {
  /** Marks the kinds, the year and the season as needed. */
  required?: true
  /**
   * Becomes the onChosen of the small kind; goods use it to offer the sizes of that kind.
   */
  onSmallKindChosen?: (form: Form, kind: Option) => Promise<void>
}

export function attributeFields(lists: Attributes, { required, onSmallKindChosen }: Sorting = {}) {
  // Small kinds are nested in the rows of KindList, so finding them takes no further request.
  const smallKindsOf = ({ key }: Option) =>
    optionsOf(lists.KindList?.find(({ FKey }) => sameKey(FKey, key))?.FSKindList as Row[] | undefined)
  // The two kind fields refer to each other. smallKind is read only inside onChosen, after both
  // consts are set, and the written type spares TypeScript from inferring the pair in a circle.
  const bigKind: ChoiceField = choice({
    label: '大类',
    half: true,
    required,
    from: { key: 'FBkindKey', name: 'FBKindName' },
    options: optionsOf(lists.KindList),
    // The former small kind may not belong to the new big kind, so it is replaced at once: with
    // small kinds A and B, A is taken; with none, the field is cleared.
    async onChosen(form, kind) {
      const [first] = smallKindsOf(kind)
      if (first) await takeOption(form, smallKind, first)
      else setValue(form, smallKind, noOption)
    },
  })
  const smallKind = choice({
    label: '小类',
    half: true,
    required,
    from: { key: 'FSKindKey', name: 'FSKindName' },
    // Reads the big kind from the form on each call, so the options follow the current choice.
    options: async (form) => smallKindsOf(valueOf(form, bigKind)),
    after: { field: bigKind, text: '请先选择大类' },
    onChosen: onSmallKindChosen,
  })
  // The record holds the name of its unit, not the key.
  const units = optionsOf(lists.UnitList, 'FName')
  // The unit is required even when the caller doesn't pass required.
  return {
    unit: choice({ label: '单位', half: true, required: true, from: { key: 'FUnit', name: 'FUnit' }, options: units }),
    bigKind,
    smallKind,
    year: attribute('年份', 'FYear', lists.YearList, required),
    season: attribute('季节', 'FSeason', lists.SeasonList, required),
  }
}

/**
 * The key is quoted here, so callers must pass it bare.
 */
export const loadArticle = (file: string, key: string, asker: Asker) =>
  query(file, 'IPHONE_Comm', { $rep_key$: quoted(key) }, asker)

/**
 * Both editors spread this first, so a column that they name themselves would win over one from
 * here.
 */
export const articleColumns = { FCode: code, FIsDeleted: 0, FRemark: remark, ...author }

export const article = {
  code,
  table: 'bas_Material',
  pictures: {
    field: photos,
    // Slots that hold no text are skipped without moving the others: a picture in the second slot
    // alone is linked with number 2, from index 1 plus 1.
    link: (form) =>
      valueOf(form, photos).flatMap((file, at) =>
        typeof file !== 'string' ? [] : linkStylePicture(form.record.key, at + 1, file),
      ),
  },
  // Both editors spread article into their declarations, so goods and materials alike get this
  // step.
  afterSave: (key) => run('MakeMaterialBarCode.Sql', 'IPHONE_Comm', { $rep_Key$: quoted(key) }),
} satisfies Partial<Declaration>
