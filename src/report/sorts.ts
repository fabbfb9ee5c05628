/** The orders that several families offer. */

export const byStyle = {
  货号: 'FMaterialCode',
  货名: 'FMaterialName',
  颜色: 'FColorName',
  小类: 'FSKindName',
  季节: 'FSeasonName',
}

/** For lines of cloth bills. Each report puts its customer or supplier before them. */
export const byClothLine = {
  单号: 'FCode',
  单据状态: 'FApproveStateName',
  单据日期: 'FFormDate',
  材料: 'FMaterialCode',
}
