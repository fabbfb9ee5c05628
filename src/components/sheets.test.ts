/*
 * Opens a sheet of 200 entries and checks that the expected one is rendered, then closes it
 * unanswered.
 */
import { expect, test, vi } from 'vitest'
import { topLayer } from '@/screens/layers'
import { chooseOne } from './sheets'

const labels = Array.from({ length: 200 }, (_, at) => `第${at}项`)

test.each([
  ['the first entries of an empty field', '', '第0项'],
  ['the first entries where the current one is gone', '停用', '第0项'],
  ['the current entry', '第120项', '第120项'],
])('a sheet opens with %s', async (_, current, shown) => {
  const answer = chooseOne(labels, { current })
  await vi.dynamicImportSettled()
  // The sheet of an earlier case may still be in the document, so the last is taken.
  const sheet = [...document.querySelectorAll('[role=listbox]')].at(-1)
  expect(sheet?.textContent).toContain(shown)
  topLayer()!()
  expect(await answer).toBeUndefined()
})
