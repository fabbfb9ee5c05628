import { expect, it } from 'vitest'
import { toGbk } from './gbk'

it('writes GBK, with ? for what it lacks', () => {
  expect([...toGbk('启a👗é。')]).toEqual([0xc6, 0xf4, 0x61, 0x3f, 0xa8, 0xa6, 0xa1, 0xa3])
  expect(new TextDecoder('gbk').decode(toGbk('衬衫 镕 ①'))).toBe('衬衫 镕 ①')
})
