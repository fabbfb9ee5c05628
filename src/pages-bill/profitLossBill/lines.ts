/*
 * Maps the rows of gain and loss and opening stock bills to their columns.
 */
import { onePriceRows } from '@/bill/goods/columns'
import type { LineSpec } from '@/bill/goods/lineSpec'
import type { PartyField } from '@/bill/header/types'

/**
 * A function, because FOrgan2Key comes from the header and not from the line: pass the field the
 * header shows. A line may lack a supplier, hence onceChosen.
 */
export const gainAndLossRows = (store: PartyField): LineSpec => ({
  ...onePriceRows,
  details: ['colour', 'spec', 'supplier'],
  columns: {
    rows: {
      FFormKey: 'formKey',
      FKey: 'key',
      FMaterialKey: 'styleKey',
      FOrgan2Key: { header: store },
      FCalcuItem02: 'colour',
      FSpec: 'spec',
      FMUnit: 'unit',
      FNum: 'quantity',
      FPrice: { asNumber: 'price' },
      FMoney: 'money',
      FRemark: 'remark',
      FSupplierKey: { onceChosen: 'supplier' },
    },
  },
})
