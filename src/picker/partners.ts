/*
 * Describes the lists of suppliers, customers, factories and processes as labelled sources, and
 * wraps one or several of them in a list that searches while the user types.
 */
import { edition } from '@/store/login'
import type { ListDef, Segment } from './types'

/**
 * Replaces the default search columns, which also take in FPyName.
 */
const segment = (label: string, file: string): Segment => ({ label, file, search: ['FCode', 'FName'] })

export const suppliers = segment('供应商', 'Supplier.sql')
export const customers = segment('客户', 'Customer.sql')
export const factories = (label = '加工厂') => segment(label, 'OutFactory.sql')
export const processes = segment('二次工艺', 'Click_SecProcessry.sql')

/** Only this edition has work done by other factories. */
export const worksOutside = () => edition() === 2262

export const partnerList = (source: ListDef['source']): ListDef => ({ source, live: true, selectAll: true })
