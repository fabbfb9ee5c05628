/*
 * Picks among suppliers, and factories too when worksOutside() holds.
 */
import { list } from '@/picker/list'
import { factories, partnerList, suppliers, worksOutside } from '@/picker/partners'

export default list(() => partnerList([suppliers, ...(worksOutside() ? [factories()] : [])]))
