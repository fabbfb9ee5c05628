/*
 * Builds the practice database in memory: functions, tables, unions and views first, then the seed
 * data through one Writer in a single transaction. The fills share that Writer's number sequence,
 * so moving one changes the keys and figures of those after it. Some also read what earlier ones
 * wrote.
 */
import initSqlJs, { type Database } from 'sql.js'
import { registerFunctions } from '../company'
import type { FileStore } from '../files'
import { readText } from '../read'
import { createTables, createUnions } from '../schema'
import { fillPlants, fillRegular, fillSettled } from './accounts'
import { fillBase } from './base'
import { Books } from './books'
import { fillCloth } from './cloth'
import { fillDetails } from './details'
import { fillHouse, fillOpening } from './house'
import { fillLatest } from './latest'
import { fillMoney } from './money'
import { fillProduction } from './production'
import { fillSales } from './sales'
import { fillFinishing, fillStockBills } from './stockBills'
import { fillStock } from './stock'
import { fillPurchases } from './trade'
import { Writer } from './writer'

const views = readText('views.sql') + readText('statements.sql') + readText('stock.sql')

/** A fresh company in memory, its bills spread over the three months before today. */
export async function openCompany(now: () => Date, files: FileStore, customers = 10): Promise<Database> {
  const { Database } = await initSqlJs()
  const db = new Database()
  db.run('PRAGMA journal_mode = MEMORY')
  registerFunctions(db, now)
  db.exec(createTables())
  db.exec(createUnions())
  db.exec(views)
  db.run('BEGIN')
  const writer = new Writer(db)
  // Read once, so that base data and bills agree on the day even if midnight passes meanwhile.
  const today = now()
  const books = new Books(writer, fillBase(writer, files, today, customers), today)
  // fillHouse has to run before fillFinishing, which looks up beds and sums in mak_Cutting.
  for (const fill of [fillOpening, fillPurchases, fillSales, fillHouse, fillMoney, fillCloth]) fill(books)
  for (const fill of [fillStockBills, fillFinishing]) fill(books)
  fillStock(books, files)
  for (const fill of [fillRegular, fillPlants, fillSettled]) fill(books)
  fillProduction(books)
  fillDetails(books, files)
  // Comes after fillProduction, whose SQL therefore doesn't see these bills.
  fillLatest(books)
  books.close()
  // Frees the cached statements, so no insert may follow.
  writer.close()
  db.run('COMMIT')
  return db
}
