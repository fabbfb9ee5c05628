import { billKinds, type BillKind } from '@/bill/kinds'

/** What the customer reads, whether the bill is shared from its screen or from the list. */
export function shareTexts(kind: BillKind) {
  const [title, what] =
    kind === billKinds.shipment3 ? ['您收到一张发货单', '发货单来自'] : ['您的返货已被接收', '返货单将返到']
  return {
    title: `${title}：`,
    summary: (customer: unknown, company: string) => `${customer}，您好，本${what}${company}!`,
  }
}
