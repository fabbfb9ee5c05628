/** What a customer reads of a bill that is shared with him, from its screen or from its list. */
const texts = {
  order: { title: '您收到一张订货单', what: '订货单来自' },
  shipment: { title: '您收到一张发货单：', what: '发货单来自' },
  return: { title: '您的返货已被接收：', what: '返货单将返到' },
  receipt: { title: '您收到一张收款单', what: '收款单来自' },
}

/** The `share` of a bill or of a list; `customer` finds his name in the bill or the row. */
export const sharedAs = <Shared>(kind: keyof typeof texts, customer: (shared: Shared) => unknown) => ({
  title: texts[kind].title,
  summary: (shared: Shared, company: string) => `${customer(shared)}，您好，本${texts[kind].what}${company}!`,
})
