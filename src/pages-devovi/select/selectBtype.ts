/*
 * Picks among suppliers and customers, joined by factories and processes only when worksOutside()
 * holds.
 */
import { list } from '@/picker/list'
import { customers, factories, partnerList, processes, suppliers, worksOutside } from '@/picker/partners'

export default list(() =>
  partnerList([suppliers, customers, ...(worksOutside() ? [factories('外发加工厂'), processes] : [])]),
)
