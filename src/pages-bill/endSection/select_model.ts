/*
 * Lets the user pick one style for an end-section bill, either from the styles themselves or from
 * cutting orders.
 */
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'
import { styleAnswer } from '@/picker/style'
import { styleText } from '@/picker/texts'
import { withColumns } from '@/utils/rows'

const words = { subject: '款号', code: '款号', name: '款名' }

export default list((route) => ({
  source: [
    {
      label: '选择款',
      file: 'Material2.sql',
      sort: byCodeAndName('', words.code, words.name),
      // A style picked directly comes without a cutting order, so it gets bed 1 and a residue of
      // 0.
      read: (style) => withColumns(style, { FBedOrder: '1', FResidueNum: 0 }),
    },
    {
      label: '从裁单选取',
      file: 'Click_MakeCutMaterial.sql',
      search: ['FMaterialCode', 'FMaterialName', 'FPyMaterialName'],
      sort: { [words.code]: 'FMaterialCode', [words.name]: 'FMaterialName' },
      order: 'FMaterialCode,FBedOrder DESC',
      // Repeats the FMaterial fields under the plain names FKey, FCode and FName.
      read: (style) =>
        withColumns(style, {
          FKey: style.FMaterialKey,
          FCode: style.FMaterialCode,
          FName: style.FMaterialName,
        }),
    },
  ],
  label: words.subject,
  uncounted: true,
  mode: 'one',
  // Without FMaterialKey there is no mark, so the filled-in bed 1 isn't shown.
  row: (style) => ({
    ...styleText(style, words),
    mark: style.FMaterialKey ? `床次: ${style.FBedOrder}` : undefined,
  }),
  answer: styleAnswer(route),
}))
