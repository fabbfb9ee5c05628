import type { VNode } from 'vue'
import type { GoodsEditor } from '../src/bill/goods/editor'
import type { Bill } from '../src/bill/types'

/** What the view of a goods bill works with. */
export const editorOf = ({ lines }: Bill) => (lines.view as () => VNode)().props!.editor as GoodsEditor
export const linesOf = (bill: Bill) => editorOf(bill).lines.value
