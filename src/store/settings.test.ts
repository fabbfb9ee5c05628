/*
 * Puts records into storage, runs the stores' initialisers as a login would, and checks the state
 * and what was written back. Repeated `use…` calls return one store per Pinia, so an expectation
 * sees what an earlier call loaded.
 */
import { expect, test } from 'vitest'
import { storage } from '@/platform/storage'
import { globalData } from './login'
import { useSystemSetting } from './systemSetting'
import { useSystemVerSetting } from './systemVerSetting'
import { useTableConfig } from './tableConfig'
import { useTableSetting } from './tableSetting'
import { useTableSort } from './tableSort'

test('stored settings come back; null and members of other versions do not', () => {
  // `merged` walks the names of the defaults, so `gone` is dropped. null falls through `??` to the
  // default 180, while false isn't nullish and stays.
  storage.set('systemSetting', { inputKeyBoard: false, shareTimeout: null, gone: 1 })
  const setting = useSystemSetting()
  setting.initSystemSetting()
  expect(setting.inputKeyBoard).toBe(false)
  expect(setting.shareTimeout).toBe(180)
  expect(storage.get('systemSetting')).not.toHaveProperty('gone')
})

test('a damaged record gives way to the defaults and is set aside', () => {
  localStorage.setItem('systemSetting', '{"inputKeyBoard":')
  useSystemSetting().initSystemSetting()
  expect(useSystemSetting().inputKeyBoard).toBe(true)
  expect(localStorage.getItem('systemSetting.damaged')).toBe('{"inputKeyBoard":')
})

test('each edition keeps its own sections', () => {
  const sections = useSystemVerSetting()
  const enter = (edition: string) => {
    // `init` reads `FVerId`, so the edition has to be set before it runs.
    globalData.SysVer = { ...globalData.SysVer, FVerId: edition }
    sections.init()
  }
  enter('2262')
  sections.SET_SHOW_ITEM({ show_1_2: false })
  enter('2222')
  expect(sections.zd.show_1_2).toBe(true)
  // `keep` spreads the stored record before adding its own edition, so what 2222 wrote has left
  // the flags of 2262 in place.
  enter('2262')
  expect(sections.zd.show_1_2).toBe(false)
})

test('report settings survive a login, also when columns have changed since', () => {
  storage.set('tableSort', { reportFinishedProduct: { value: 'FNum ASC' } })
  storage.set('tableConfig', { AnyReport: { freeze: false } })
  storage.set('tableSetting', { report: { old: {}, FCode: { label: '旧名', visible: false } } })
  useTableSort().initTableSort()
  // `declare` merges with the table in memory and stores the result; before `initTableSort` it
  // would overwrite the stored 'FNum ASC' with 'FNum DESC'.
  useTableSort().declare('reportFinishedProduct', 'FNum DESC')
  useTableConfig().initTableConfig()
  useTableSetting().initTableSetting()
  // `old` isn't declared and goes, `FCode` keeps its stored label and stays hidden, and `FName` is
  // added.
  useTableSetting().declare('report', {
    FName: { label: '名称', visible: true },
    FCode: { label: '编号', visible: true },
  })
  expect(useTableSort().table.reportFinishedProduct).toEqual({ value: 'FNum ASC', default: 'FNum DESC' })
  expect(useTableConfig().tables.AnyReport).toEqual({ freeze: false })
  expect(useTableSetting().table.report).toEqual({
    FCode: { label: '旧名', visible: false },
    FName: { label: '名称', visible: true },
  })
})
