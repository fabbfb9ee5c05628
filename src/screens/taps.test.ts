/*
 * Checks `isLate` on pairs of taps, with plain detached buttons as controls, so that neither
 * listeners nor layout play a part.
 */
import { expect, test } from 'vitest'
import { isLate, type Control } from './taps'

const button = (alike = 1): Control => ({ element: document.createElement('button'), alike })
const cell = button()
const row = button(3)
const risen = button()

const last = { time: 1000, x: 100, y: 500, on: cell }
/**
 * 120 ms later and 4 and 3 pixels away, so within the 300 ms and 24 pixels of a double tap. The
 * rows below leave these bounds with 60 pixels or 400 ms.
 */
const soon = { time: 1120, x: 104, y: 497 }

// Each row gives the last tap, the new one, what now lies where the last one hit, and whether the
// new one is dropped.
test.each([
  ['the same key twice', last, { ...soon, on: cell }, cell, false],
  ['a key beside it', last, { ...soon, x: 120, on: button() }, cell, false],
  ['a button that its tap has pushed on', last, { ...soon, on: cell }, button(), false],
  ['a row longer', { ...last, on: row }, { ...soon, on: { ...row, alike: 4 } }, { ...row, alike: 4 }, false],
  ['something that has come', last, { ...soon, on: risen }, risen, true],
  [
    'the next row in the same element',
    { ...last, on: row },
    { ...soon, on: { ...row, alike: 2 } },
    { ...row, alike: 2 },
    true,
  ],
  ['something that has come, elsewhere', last, { ...soon, x: 160, on: risen }, risen, false],
  ['something that has come, later', last, { ...soon, time: 1400, on: risen }, risen, false],
])('a quick tap on %s', (_, last, tap, thereNow, late) => {
  expect(isLate(last, tap, () => thereNow)).toBe(late)
})
