/** What the customer reads, whether the order is shared from its screen or from the list. */
export const title = '您收到一张订货单'
export const summary = (customer: unknown, company: string) => `${customer}，您好，本订货单来自${company}!`
