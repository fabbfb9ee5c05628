/** What the bills of cloth have in common, at the end of their lists. */
export const clothTotals = {
  sumNumber: '合计数量',
  sumMoney: '合计金额',
  NowArrears: '本期欠款',
  LastArrears: '上期欠款',
  FinalArrears: '期末欠款',
}
