/*
 * Checks that the print store fills in defaults, repairs what was stored earlier and changes one
 * kind at a time. Each test goes through `initPrintList` first, because the other actions only
 * change kinds that are already in the state. State and storage are compared with each other,
 * since each change has to reach both.
 */
import { expect, it } from 'vitest'
import { storage } from '@/platform/storage'
import { usePrint } from './print'

it('gives every kind its defaults at the first login and stores them', () => {
  const print = usePrint()
  print.initPrintList()
  expect(Object.keys(print.printSetting)).toHaveLength(33)
  expect(print.printSetting.SKD).toEqual({
    pageWidth: 58,
    pagePortion: 1,
    title: '收款单',
    pageHeader: '',
    pageFooter: '',
    pageFooterFit: true,
  })
  expect(Object.keys(print.printSetting.FHD1!)).toHaveLength(18)
  expect(Object.keys(print.printSetting.WDRK1!)).toHaveLength(16)
  expect(storage.get('printSetting')).toEqual(print.printSetting)
  expect(storage.get('printSelectList')).toEqual(print.printSelectList)
})

it('fits stored settings to the members of today', () => {
  const select = [{ value: 'num', label: '数量', width: 0 }]
  // `null` becomes an empty list, while `OLD`, which is no print kind, is never visited and stays
  // as it is.
  storage.set('printSelectList', { SKD: null, FHD1: ['code'], OLD: ['x'] })
  // A stored `null` counts as a gap and gets the default, and `sizeMode` is dropped because the
  // defaults lack it. The scheme loses `gone` and gains `fontSize` and `sizeNumWidth`, but its
  // column keeps even the width 0.
  storage.set('printSetting', {
    SKD: { pageWidth: 80, pageHeader: null, sizeMode: 'size' },
    FHD1: { modelSchemeList: [{ name: '我的', gone: 1, select }], modelSchemeCurrent: 0 },
    OLD: { title: 'x' },
  })
  const print = usePrint()
  print.initPrintList()
  expect(print.printSelectList).toMatchObject({ SKD: [], FHD1: ['code'], OLD: ['x'] })
  expect(print.printSetting.SKD).toMatchObject({ pageWidth: 80, pageHeader: '' })
  expect(print.printSetting.SKD).not.toHaveProperty('sizeMode')
  expect(print.printSetting.FHD1?.modelSchemeList).toEqual([{ name: '我的', fontSize: 1, sizeNumWidth: 50, select }])
  expect(print.printSetting.OLD).toEqual({ title: 'x' })
})

it('changes the current kind only', () => {
  const print = usePrint()
  print.initPrintList()
  const before = storage.get('printSetting')
  // No kind has been chosen yet, so this and the next call change nothing, though both write to
  // storage.
  print.SET_PRINTSETTING({ pagePortion: 3 })
  print.SET_PRINTSELECTLIST(['code'])
  expect([storage.get('printSetting'), storage.get<object>('printSelectList')]).toEqual([before, print.printSelectList])
  print.SET_PRINTKIND('FKD')
  print.SET_PRINTSETTING({ pagePortion: 2 })
  print.SET_PRINTSELECTLIST(['code'])
  // `SKD` still has its defaults, so the changes made before `FKD` was chosen haven't leaked into
  // it.
  expect(storage.get('printSetting')).toMatchObject({
    FKD: { pagePortion: 2, title: '付款单' },
    SKD: { pagePortion: 1 },
  })
  expect(storage.get('printSelectList')).toMatchObject({ FKD: ['code'], SKD: [] })
})
