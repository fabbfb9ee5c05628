/*
 * Runs `upload` with the HTTP client and the login data mocked, so no request leaves the test.
 */
import { CapacitorHttp } from '@capacitor/core'
import { expect, test, vi } from 'vitest'
import { upload, uploadFailure } from './files'

// Android as the platform brings the phone's limit of 20 MB into force instead of 50.
vi.mock('@capacitor/core', () => ({ Capacitor: { getPlatform: () => 'android' }, CapacitorHttp: { request: vi.fn() } }))
vi.mock('@/store/login', () => ({ globalData: { SysVer: { FSaleHost: 'erp.example', FSalePort: '443' } } }))

/**
 * Overwriting `size` spares the test a real file of 20 MB, and the catch turns the rejection into
 * a value to inspect.
 */
const failureOf = (size: number) =>
  upload(Object.defineProperty(new File(['x'], '合同.pdf'), 'size', { value: size }), 'files').catch(
    (failure: unknown) => failure,
  )

test('a phone refuses in words what its memory would not hold', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(uploadFailure(await failureOf(20 * 1024 * 1024 + 1), '')).toBe('文件超过20MB，无法上传')
  expect(CapacitorHttp.request).not.toHaveBeenCalled()
})

test("a failure of the phone's client, which gets logged, holds no query", async () => {
  vi.mocked(CapacitorHttp.request).mockImplementation(({ url }) => Promise.reject(new Error(url)))
  expect(String(await failureOf(1))).toMatch(/\/api\/filesvr\/upload$/)
})
