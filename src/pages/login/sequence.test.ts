import { expect, test, vi } from 'vitest'
import { secrets } from '@/platform/secrets'
import { practice } from '../../../scripts/installation.mjs'
import { logIn } from './sequence'

vi.mock('@/platform/http', () => ({ send: () => Promise.reject(new Error('no server')) }))

test.each([
  ['is kept when 记住密码 is ticked', true, 'abc123'],
  ['gives way to nothing otherwise', false, ''],
])('the password %s', async (_, remember, kept) => {
  const set = vi.spyOn(secrets, 'set').mockResolvedValue()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const accountSet = practice.accountSets[0]!
  await logIn({ accountSet, userCode: 'xiaoli', password: 'abc123', remember, consent: true })
  expect(set.mock.lastCall).toEqual(['userPaw', kept])
})
