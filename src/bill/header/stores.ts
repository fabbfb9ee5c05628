import { party, type Party } from './fields'

/** The warehouse of a bill. Any can be chosen, unless its picker offers others. */
export const storeField = (own: Pick<Party, 'from'> & Partial<Party>) =>
  party({
    id: 'store',
    label: '仓库',
    picker: { route: '/pages-devovi/base/store', event: 'storeData' },
    standard: { type: 'store', stem: 'FOrgan2' },
    printedAs: 'store',
    ...own,
  })

export const storesOfGoods = { route: '/pages-bill/endSection/select_store', event: 'storeData' } as const
