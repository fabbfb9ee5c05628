import type { Row } from '@/api/comm'
import { inTurns } from './inTurns'
import type { Line, StoredKey } from './line'
import type { LineHost } from './types'

/** Marks each line and cell by what the server has of it: a save without an answer may have been done or not. */
export async function settle(host: LineHost, lines: readonly Line[], formKey: string): Promise<void> {
  const stored = keysOf(await host.lines(formKey, 'load'))
  const answers = await inTurns(lines, async (line) => {
    line.saved = stored(line.key)
    const [cells, sizes] = line.saved
      ? await Promise.all([host.cells?.(formKey, line.key), host.sizes?.(formKey, line.key)])
      : []
    mark(
      line.records.map(({ cell }) => cell),
      cells,
    )
    mark(
      line.records.map(({ size }) => size),
      sizes,
    )
  })
  const failed = answers.find((answer) => answer.status === 'rejected')
  if (failed) throw failed.reason
}

function mark(records: StoredKey[], rows: Row[] = []): void {
  const stored = keysOf(rows)
  for (const record of records) record.saved = stored(record.key)
}

/** The server is free to spell keys in capitals. */
function keysOf(rows: readonly Row[]) {
  const keys = new Set(rows.map(({ FKey }) => String(FKey).toUpperCase()))
  return (key: string) => keys.has(key.toUpperCase())
}
