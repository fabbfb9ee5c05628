/*
 * Feeds the installation parser the JSON example of README.md, whole or damaged in one place, and
 * checks the message for each kind of damage. The later tests check which objections a readable
 * installation raises. All of them start from the README's text, so the example there is tested
 * along with the code.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { objections, parseInstallation, practice } from './installation.mjs'

/**
 * Takes the first json block up to its next backtick. The cases below edit this text by exact
 * match, so a README worded otherwise leaves them undamaged and they fail.
 */
const example = /```json\n([^`]+)/.exec(readFileSync('README.md', 'utf8'))![1]!
const parse = (text: string) => parseInstallation(Buffer.from(text))
const real = parse(example)

// Account sets are counted from 1 in the messages. The port 65536 is one above the highest that
// TCP knows.
test.each([
  ['a missing comma', example.replace('},\n  "privacy', '}\n  "privacy'), 'bracket is missing or too many near line 6'],
  ['one too many', example.replace('}\n  ],', '},\n  ],'), 'near line 3'],
  ['another encoding', Buffer.from(example, 'utf16le'), 'saved as UTF-8'],
  ['no account set', '{"accountSets":[]}', 'lists no account set'],
  ['a setting left out', example.replace('"FSaleDBInstName": "main", ', ''), 'account set 1 lacks FSaleDBInstName'],
  ['no edition', example.replace(', "FVerId": "2262"', ''), 'account set 1 lacks FVerId'],
  ['an edition that is no number', example.replace('"2262"', '"V2262"'), 'account set 1 has an FVerId'],
  ['a host with https://', example.replace('erp.', 'https://erp.'), 'account set 1 has an FSaleHost'],
  ['a port within the host', example.replace('example.com"', 'example.com:443"'), 'account set 1 has an FSaleHost'],
  ['no port number', example.replace('"443"', '"65536"'), 'account set 1 has an FSalePort'],
  [
    'a name twice',
    JSON.stringify({ accountSets: [...real.accountSets, ...real.accountSets] }),
    'account set 2 has the same',
  ],
  [
    'unreadable modules',
    example.replace('"FVerId"', '"FShareModule": "{", "FVerId"'),
    'account set 1 has an FShareModule',
  ],
  ['a share address without https://', example.replace('https://share', 'share'), 'must begin with https://'],
])('%s is told', (_, file, fault) => {
  // A string given to toThrow() need only be a part of the message.
  expect(() => parseInstallation(Buffer.from(file as string))).toThrow(fault)
})

test('what Windows editors write at the start is passed over, and numbers are texts', () => {
  expect(parse(`\uFEFF${example.replace('"443"', '443')}`)).toEqual(real)
})

test.each([
  ['as the README shows it', real, []],
  ['of the practice company', practice, [/practice company, which no phone/]],
  [
    'with only its account sets replaced',
    { ...practice, accountSets: [{ ...real.accountSets[0]!, FRuiTanIp: 'practice.localhost' }] },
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
])('objections to an installation %s', (_, installation, told) => {
  // Number and order must match too: an empty list means no objection at all.
  expect(objections(installation)).toEqual(told.map((text): unknown => expect.stringMatching(text)))
})
