/** The orders that several families offer. */

export const byStyle = {
  货号: 'FMaterialCode',
  货名: 'FMaterialName',
  颜色: 'FColorName',
  小类: 'FSKindName',
  季节: 'FSeasonName',
}

/** Of the lines of cloth bills, after their partner. */
export const byClothLine = {
  单号: 'FCode',
  单据状态: 'FApproveStateName',
  单据日期: 'FFormDate',
  材料: 'FMaterialCode',
}
