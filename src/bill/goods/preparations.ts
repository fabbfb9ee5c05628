import { query, run } from '@/api/comm'
import { Failure } from '@/utils/failure'
import { quoted } from '@/utils/sql'

/** Something that the server does to a stored bill before its lines are read. */
export type Preparation = (formKey: string, signal: AbortSignal) => Promise<unknown>

/** Brings an old bill to the present columns. An old server doesn't know how, and has no others. */
export const checkFields: Preparation = (formKey, signal) => {
  const params = { $rep_Type$: 2, $rep_key$: quoted(formKey) }
  return query('CheckTableFieldState.sql', 'IPHONE_Bill', params, { signal, quiet: true }).catch((failure: unknown) => {
    if (!Failure.of(failure).isTold) throw failure
  })
}

/** Ties the cells of an old bill to their style lines; most bills can be read without it. */
export const mendKeys =
  (file: string): Preparation =>
  (formKey, signal) =>
    run(file, 'IPAD_COMM', { $rep_key$: quoted(formKey) }, { signal, quiet: true }).catch(() => {})
