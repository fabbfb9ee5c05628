import { readFileSync } from 'node:fs'
import initSqlJs, { type Database } from 'sql.js'
import { registerFunctions } from '../company'
import type { FileStore } from '../files'
import { createTables, createUnions } from '../schema'
import { fillBase } from './base'
import { fillBills } from './bills'
import { Writer } from './writer'

const views = readFileSync(new URL('../views.sql', import.meta.url), 'utf8')

/** A fresh company in memory, its bills spread over the three months before today. */
export async function openCompany(today: Date, files: FileStore, customers = 10): Promise<Database> {
  const { Database } = await initSqlJs()
  const db = new Database()
  registerFunctions(db, today)
  db.exec(createTables())
  db.exec(createUnions())
  db.exec(views)
  db.run('BEGIN')
  const writer = new Writer(db)
  fillBills(writer, fillBase(writer, files, today, customers), today)
  writer.close()
  db.run('COMMIT')
  return db
}
