import { query, run } from '@/api/comm'
import { quoted } from '@/utils/sql'

/** Something that the server does to a stored bill before its lines are read. */
export type Preparation = (formKey: string) => Promise<unknown>

/** Brings an old bill to the present columns. */
export const checkFields: Preparation = (formKey) =>
  query('CheckTableFieldState.sql', 'IPHONE_Bill', { $rep_Type$: 2, $rep_key$: quoted(formKey) })

/** Ties the cells of an old bill to their style lines; most bills can be read without it. */
export const mendKeys =
  (file: string): Preparation =>
  (formKey) =>
    run(file, 'IPAD_COMM', { $rep_key$: quoted(formKey) }).catch(() => {})
