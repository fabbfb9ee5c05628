/*
 * Runs `fileName` on unsafe, empty and overlong texts: forbidden signs go, and at most 70
 * characters of the text stay.
 */
import { expect, it } from 'vitest'
import { fileName } from './files'

it.each([
  ["张三，您好~ O'Neil!", 'pdf', '张三，您好 ONeil.pdf'],
  ['../../a\\b:c*"?<d>|\n', '../xls', 'abcd.xls'],
  [' .. ', 'pdf', '文件.pdf'],
  ['长'.repeat(300), 'pdf', `${'长'.repeat(70)}.pdf`],
])('makes a name that a path can hold of %j', (text, ending, name) => {
  expect(fileName(text, ending)).toBe(name)
})
