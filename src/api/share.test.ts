/*
 * Checks the signature and the request of `share` with the clock, `fetch` and the installation
 * replaced. The setup before each case fixes the values that enter the request, so the body can be
 * compared as a whole.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { globalData } from '@/store/login'
import { Hmacstr, share } from './share'

/**
 * The mock below is hoisted above this line. Its getter reads `own` only when `share` asks for it;
 * a plain property would read it before it is initialised.
 */
const own = { address: 'https://share.example:8443', appId: 'A1b2C3d4E5f6G7h8', appKey: '0123456789ABCDEF' }
vi.mock('@/platform/installation', () => ({
  get installation() {
    return { share: own }
  },
}))

const sent = vi.fn()
beforeEach(() => {
  // This moment is 1709596800000 in milliseconds, whose first ten digits are the timestamp
  // expected below.
  vi.setSystemTime(new Date('2024-03-05T00:00:00Z'))
  // The reset also clears earlier calls, so `mock.calls[0]` belongs to the current case.
  sent.mockReset().mockImplementation(() => Promise.resolve(new Response('{"code":0,"file":"x"}')))
  vi.stubGlobal('fetch', sent)
  Object.assign(globalData.SysVer, { FSaleDBName: 'db', FRuiTanIp: 'export.example', FSharePort: '90' })
})

it('signs with the key as text', () => {
  // The published test vector of HMAC-SHA1 for a text key.
  expect(Hmacstr('what do ya want for nothing?', 'Jefe')).toBe('7/zfauXrL6LSdBbV8YTfnCWafHk=')
})

const base = { main: 'db', moduleindex: '201', filetype: '1', ip: 'export.example', port: '90' }

it.each([
  ['a bill', ['{K}'], { formkey: '{K}' }],
  ['no key', [''], { formkey: "''" }],
  [
    'a statement by days',
    ['{K}', '2024-03-01', '2024-03-31'],
    { formkey: '{K}', startdate: '2024-03-01 00:00:01', enddate: '2024-03-31 23:59:59' },
  ],
  [
    'a statement by times',
    ['{K}', '2024-03-01 00:00:00', '2024-03-31 23:59:59'],
    { formkey: '{K}', startdate: '2024-03-01 00:00:00', enddate: '2024-03-31 23:59:59' },
  ],
])('asks for %s', async (_, [key = '', start, end], expected) => {
  await share('1', key, '201', start, end)
  const [url, { body }] = sent.mock.calls[0] as [string, { body: string }]
  expect(JSON.parse(body)).toEqual({ ...base, ...expected })
  const sign = Hmacstr(`${own.appId}1709596800`, own.appKey)
  expect(url).toMatch(`/update?appid=${own.appId}&appkey=${own.appKey}&timestamp=1709596800&sign=${sign}`)
})
