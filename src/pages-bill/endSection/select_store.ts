/*
 * Picks a warehouse by code or name, among partners whose FIndex is 10101.
 */
import { list } from '@/picker/list'
import { partnerList } from '@/picker/partners'
import { eq } from '@/utils/sql'

export default list(
  partnerList({ file: 'Click_StorageEx.sql', terms: [eq('FIndex', 10101)], search: ['FCode', 'FName'], sort: null }),
)
