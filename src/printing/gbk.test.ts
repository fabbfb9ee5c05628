/*
 * Checks GBK bytes, and that the length counted for a text equals that of its printable likeness.
 */
import { expect, it } from 'vitest'
import { gbkLength, toGbk } from './gbk'

it('writes GBK, with a likeness of what it lacks or "?"', () => {
  // The two UTF-16 units of 👗 give one 0x3f.
  expect([...toGbk('启a👗é。')]).toEqual([0xc6, 0xf4, 0x61, 0x3f, 0xa8, 0xa6, 0xa1, 0xa3])
  const typed = '衬衫 镕 ① ¥128 5m² 3½ −5 ñ™ a\u200bb ✔\u2028\u2029.'
  const printed = '衬衫 镕 ① ￥128 5m2 3 1/2 -5 nTM ab √  .'
  expect(new TextDecoder('gbk').decode(toGbk(typed))).toBe(printed)
  expect(gbkLength(typed)).toBe(gbkLength(printed))
})
