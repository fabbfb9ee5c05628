import { markStored } from '@/saving/records'
import { allInTurns } from '../inTurns'
import type { Line } from './line'
import type { LineHost } from './types'

/** Marks each line and cell by what the server has of it: a save without an answer may have been done or not. */
export async function recover(host: LineHost, lines: readonly Line[], formKey: string): Promise<void> {
  markStored(lines, await host.lines(formKey, 'check'))
  await allInTurns(lines, async ({ key, saved, records }) => {
    const [cells, sizes] = saved ? await Promise.all([host.cells?.(formKey, key), host.sizes?.(formKey, key)]) : []
    const recordsOf = (kind: 'cell' | 'size') => records.map((record) => record[kind])
    markStored(recordsOf('cell'), cells ?? [])
    markStored(recordsOf('size'), sizes ?? [])
  })
}
