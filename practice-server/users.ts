/** The people who can log in to the practice company. */
export const practiceUsers: { code: string; password: string; about: string }[] = [
  { code: 'system', password: '123456', about: '管理员，拥有全部权限' },
  { code: 'xiaoli', password: '123456', about: '开单员小李，只能开客户订单、发货单和查看客户' },
]
