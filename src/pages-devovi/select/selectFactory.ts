/*
 * Picks factories from their own file, searched by code or name.
 */
import { list } from '@/picker/list'
import { partnerList } from '@/picker/partners'

export default list(partnerList({ file: 'OutFactory.sql', search: ['FCode', 'FName'] }))
