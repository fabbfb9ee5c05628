/*
 * Checks which account sets `readInstallation` keeps from a partly faulty list, and what it tells
 * about the others.
 */
import { expect, test } from 'vitest'
import { readInstallation } from './installation'

test('a wrong entry is told and takes no other account set with it', () => {
  const good = { FAccName: '甲', FSaleHost: 'erp.example', FSalePort: 443, FSaleDBInstName: 'a' }
  // The second `good` is the duplicate. The last entry has broken JSON, which costs it only its
  // sharing: it is kept.
  const entries = [null, { ...good, FSaleHost: '' }, good, good, { ...good, FAccName: '乙', FShareModule: '{"khfhd":' }]
  const { accountSets, faults } = readInstallation({ accountSets: entries })
  expect(accountSets).toMatchObject([{ FAccName: '甲', FSalePort: '443', FShareModule: '' }, { FAccName: '乙' }])
  expect(faults).toEqual([
    '第1个账套配置缺少FAccName、FSaleHost、FSalePort、FSaleDBInstName',
    '第2个账套配置缺少FSaleHost',
    '账套“甲”重复',
    '账套“乙”的分享配置有误，暂无法分享',
  ])
})
