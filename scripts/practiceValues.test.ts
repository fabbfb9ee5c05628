/*
 * Checks that objections() passes the README's example, and names the values that an installation
 * still shares with the practice company.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import practice from '../practice-server/installation.json'
import { readInstallation } from '../src/platform/installation'
import { objections } from './practiceValues.mjs'

const example = JSON.parse(/```json\n([^`]+)/.exec(readFileSync('README.md', 'utf8'))![1]!) as typeof practice

test.each([
  ['as the README shows it', example, []],
  ['of the practice company', practice, [/practice company, which no phone/]],
  [
    'with only its account sets replaced',
    { ...practice, accountSets: [{ ...example.accountSets[0], FRuiTanIp: 'practice.localhost' }] },
    [
      /^FRuiTanIp/,
      /^share.address/,
      /^share.appId/,
      /^share.appKey/,
      /^privacyPolicy/,
      /练习环境/,
      /^appStore is empty/,
    ],
  ],
])('an installation %s', (_, installation, told) => {
  // Each case must be readable without faults, so that the objections concern its values alone.
  expect(readInstallation(installation).faults).toEqual([])
  // toEqual() also holds the objections to their number and order.
  expect(objections(installation, practice)).toEqual(told.map((text): unknown => expect.stringMatching(text)))
})
