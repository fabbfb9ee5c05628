/*
 * Builds the change set that inserts one row into the log table for each entry of a save, all
 * naming the same record and user.
 */
import { getNowTime, getUUID, type ChangeRow, type ChangeSet } from '@/api/comm'
import { globalData } from '@/store/login'
import { changeSet, write } from './changeSets'

export interface LogEntry {
  type: string
  text: string
}

/** The bill or record that was saved. */
interface Logged {
  key: string
  code: string
  module: string
}

/** The operation log of one save. */
export function logSet({ key, code, module }: Logged, entries: readonly LogEntry[]): ChangeSet {
  const { FKey, FName } = globalData.userInfo
  // Read once, so that all rows of one save carry the same time; each row still gets its own key.
  const time = getNowTime()
  const rowOf = ({ type, text }: LogEntry): ChangeRow => ({
    FKey: write(getUUID()),
    FINfoKey: write(key),
    FModuleFuncIndex: write(module),
    FINfoCode: write(code),
    FType: write(type),
    FMsg: write(text),
    FUserKey: write(FKey),
    FUserName: write(FName),
    FTime: write(time),
    __type: 'insert',
  })
  return changeSet('sys_Logger', entries.map(rowOf))
}
