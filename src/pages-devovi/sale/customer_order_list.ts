/*
 * Lists customer orders, with the salesman taken from the FTracer field.
 */
import { billKinds } from '@/bill/kinds'
import { orderList } from './orders'

export default orderList(billKinds.customerOrder, 'FTracer')
