import { query, run } from '@/api/comm'
import { quoted } from '@/utils/sql'

/** Something that the server does to a stored bill before its lines are read. */
export type Preparation = (formKey: string, signal: AbortSignal) => Promise<unknown>

/** Brings an old bill to the present columns. */
export const checkFields: Preparation = (formKey, signal) =>
  query('CheckTableFieldState.sql', 'IPHONE_Bill', { $rep_Type$: 2, $rep_key$: quoted(formKey) }, signal)

/** Ties the cells of an old bill to their style lines; most bills can be read without it. */
export const mendKeys =
  (file: string): Preparation =>
  (formKey, signal) =>
    run(file, 'IPAD_COMM', { $rep_key$: quoted(formKey) }, signal).catch(() => {})
