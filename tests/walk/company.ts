import type { Database } from 'sql.js'
import { vi } from 'vitest'
import type { Row } from '@/utils/rows'
import { nextCode } from '../../practice-server/billNumber'
import { answer, registerFunctions, type Entry } from '../../practice-server/company'
import { applyChangeSet, type ChangeSet as Written } from '../../practice-server/changeSet'
import { contractOf } from '../../practice-server/contract'
import type { Parameters } from '../../practice-server/dialect'
import { FileStore } from '../../practice-server/files'
import type { Habit } from '../../practice-server/habits'
import { openCompany } from '../../practice-server/seed'
import type { ChangeSet } from '../../src/api/comm'
import { busyWith } from '../../src/components/dialogs'
import { send } from '../../src/platform/http'
import { enter } from '../company'
import { chance, one, random } from './chance'

/** All happens that needs no reply. Where the test holds the clock, this includes what waits for the next frame. */
export async function turn(): Promise<void> {
  await new Promise((done) => setImmediate(done))
  if (!vi.isFakeTimers()) return
  const now = Date.now()
  await vi.advanceTimersByTimeAsync(20)
  vi.setSystemTime(now)
}

interface Asked {
  file: string
  given: Parameters
  /** Missing if the answer never reaches the phone. */
  rows?: Row[]
}

/** A practice company whose replies come late, in any order, or never. The test file mocks '@/platform/http'. */
export async function openLateCompany(told: (text: string) => void) {
  const now = () => new Date()
  let db = await openCompany(now, new FileStore())
  const first = db.export()
  /** Replies on their way, the first asked first. */
  const late: { to: string; arrives: () => void }[] = []
  /** Every question since the start of a walk. */
  const asked: Asked[] = []
  /** The share of calls that get lost; undefined: replies come at once. */
  let loss: number | undefined

  vi.mocked(send).mockImplementation(({ url, body }) => {
    const { id, list } = JSON.parse(String(body)) as { id: string; list: Entry[] }
    const fate = chance(loss ?? 0) ? one(['lost', 'unanswered'])! : 'answered'
    const code = url.endsWith('makecode')
    const does = () => (code ? { code: nextCode(db, id, now()) } : answer(db, list, company))
    const data = fate === 'lost' ? {} : does()
    const to = code ? 'makecode' : namesIn(list)
    if (fate !== 'answered') told(`${fate}: ${to}`)
    for (const entry of list ?? []) {
      if (!('sql' in entry)) continue
      const { rows } = (data as { main?: { rows?: Row[] } }).main ?? {}
      asked.push({
        file: entry.sql.file,
        given: entry.sql.rep_params ?? {},
        rows: fate === 'answered' ? rows : undefined,
      })
    }
    const reply = fate === 'answered' ? Promise.resolve({ status: 200, data }) : Promise.reject(new Error(fate))
    reply.catch(() => {})
    return loss === undefined ? reply : new Promise((done) => late.push({ to, arrives: () => done(reply) }))
  })

  let picking: Promise<unknown> = Promise.resolve()
  /** Everything happens that needs no further reply. */
  const calm = () => turn().then(() => picking.then(turn))

  /** Replies come in an order of chance: all, or some of them while nothing keeps the user from going on. */
  async function arrive(all = true): Promise<void> {
    await calm()
    while (late.length && (all || busyWith.value || chance(0.5))) {
      await answerOne(() => Math.floor(random() * late.length))
    }
  }

  /** One reply arrives; false when none is on its way. */
  async function answerOne(choose: (asked: readonly string[]) => number): Promise<boolean> {
    const [reply] = late.length ? late.splice(choose(late.map(({ to }) => to)), 1) : []
    reply?.arrives()
    await calm()
    return reply !== undefined
  }

  /** Runs work whose calls are answered at once. */
  function quickly<Result>(work: () => Promise<Result>): Promise<Result> {
    const before = loss
    loss = undefined
    return work().finally(() => (loss = before))
  }

  const company = {
    habits: [] as Habit[],
    asked,
    arrive,
    answerOne,
    calm,
    quickly,
    /** The rows of a table as they stand. */
    table(name: string, where: string, ...values: string[]): Row[] {
      const [found] = db.exec(`SELECT * FROM ${name} WHERE ${where}`, values)
      const columns = found?.columns.map((column) => column.toLowerCase()) ?? []
      return found?.values.map((row) => Object.fromEntries(columns.map((column, at) => [column, row[at]]))) ?? []
    },
    write(list: ChangeSet[]): void {
      const { __result, __msg } = answer(db, list as Entry[], company)
      if (__result) throw new Error(String(__msg))
    },
    /** What is found once this is written, which is then undone. */
    rehearse<Found>(list: ChangeSet[], find: () => Found): Found {
      db.run('BEGIN')
      try {
        for (const set of list) applyChangeSet(db, set as Written, company.habits)
        return find()
      } finally {
        db.run('ROLLBACK')
      }
    },
    /** Runs work during which the user is on another screen. */
    away<Result>(work: () => Promise<Result>): Promise<Result> {
      const result = quickly(work)
      picking = result.catch(() => {})
      return result
    },
    /** The company as it was at first, but for its ways of keeping things. Without a share replies come at once. */
    restart(share?: number, ways: Habit[] = []): void {
      company.habits = ways
      db.close()
      db = new (db.constructor as new (bytes: Uint8Array) => Database)(first)
      registerFunctions(db, now)
      loss = share
      asked.length = 0
    },
  }
  const rows = (file: string, rep_params?: Parameters) => {
    const type = contractOf(file)?.types[0]
    return Promise.resolve((answer(db, [{ sql: { file, type, rep_params } }]).main as { rows: never[] }).rows)
  }
  await enter({ rows })
  return company
}

export type LateCompany = Awaited<ReturnType<typeof openLateCompany>>

const namesIn = (list: Entry[]) =>
  list.map((entry) => ('sql' in entry ? entry.sql.file : entry.__updateTable)).join(' ')
