/*
 * Feeds small samples to the checks for styles, scripts and lint, and compares what they find.
 * Style sheets and code go in as plain text. Lint samples pass through ESLint with the rule
 * registered under a plugin of the test, and with the parser that each kind of file needs.
 */
import { Linter } from 'eslint'
import ts from 'typescript'
import { parser } from 'typescript-eslint'
import { expect, test } from 'vitest'
import vueParser from 'vue-eslint-parser'
import { tooNewInScript, tooNewInStyles } from './build'
import { floorRule } from './lint.mjs'

test.each([
  ['a :is(b, i) { top: 0 }', ':is'],
  ['a:not(.b, .c) { top: 0 }', ':not'],
  ['a, b:focus-visible { top: 0 }', ':focus-visible'],
  ['a { aspect-ratio: 1 }', 'aspect-ratio'],
  ['a { container-type: size }', 'container-type'],
  ['a { height: calc(100dvh - 1px) }', '100dvh'],
  ['a { overflow: clip }', 'clip'],
  ['a { content-visibility: auto }', 'content-visibility'],
  ['a { color: color-mix(in srgb, red, blue) }', 'color-mix'],
  ['@layer base { a { top: 0 } }', '@layer'],
  ['a { content-visibility: var(--out-of-sight) }', undefined],
  ['a:not(.b):hover { inset: 0; display: flex; gap: min(1px, 2vw); contain: content }', undefined],
])('styles: %s', async (sheet, tooNew) => {
  // The list has one entry or none, so a second finding for the same sheet fails too. The opening
  // quote ties the match to the start of the finding: `":is` fits `":is" in a :is(b, i)`.
  expect(await tooNewInStyles(sheet)).toEqual(tooNew ? [expect.stringContaining(`"${tooNew}`)] : [])
})

test('a look-behind is too new, a named group is not', () => {
  expect(['/(?<!\\d)1/', '/(?<day>1)/'].map((code) => tooNewInScript(code).length)).toEqual([1, 0])
})

function lint(code: string, languageOptions: Linter.LanguageOptions, file: string) {
  const plugins = { phones: { rules: { floor: floorRule } } }
  const config: Linter.Config = { files: [file], languageOptions, plugins, rules: { 'phones/floor': 'error' } }
  // The rule's messages begin with the name, so the first word is enough: "Array.findLast is
  // missing on ..." becomes "Array.findLast". Rewording a message must keep the name in front.
  return new Linter().verify(code, config, file).map(({ message }) => message.split(' ')[0])
}

test('lint tells the newer functions of the library from older and own ones of the same name', () => {
  // The last line must stay silent: `json` is called on an object and not on `Response` itself,
  // and the final `findLast` is declared in the sample.
  const code = `
    structuredClone([1, 2].findLast(Boolean)); window.requestIdleCallback(() => {}); crypto.randomUUID()
    AbortSignal.timeout(1); document.querySelector('input')?.checkVisibility(); Object.groupBy([], String)
    new Response().json(); [1].at(-1); 'a'.replaceAll('a', 'b'); ({ findLast() {} }).findLast()`
  const options = { lib: ['lib.esnext.d.ts', 'lib.dom.d.ts'], types: [], strict: true }
  const host = ts.createCompilerHost(options, true)
  const readFile = host.readFile
  // The sample exists only in memory; other names, such as the library's declarations, are still
  // read from disk.
  host.readFile = (name) => (name.endsWith('sample.ts') ? code : readFile(name))
  const programs = [ts.createProgram([`${process.cwd()}/sample.ts`], options, host)]
  expect(lint(code, { parser, parserOptions: { programs } }, 'sample.ts')).toEqual([
    'Window.structuredClone',
    'Array.findLast',
    'Window.requestIdleCallback',
    'Crypto.randomUUID',
    'AbortSignal.timeout',
    'Element.checkVisibility',
    'Object.groupBy',
  ])
})

test('lint finds newer markup', () => {
  // `loading` passes as a hint and `component` as Vue's own element, which leaves the dialog and
  // its bound attribute.
  const code = '<template><dialog :inert="true"><img loading="lazy" /><component :is="a" /></dialog></template>'
  expect(lint(code, { parser: vueParser }, 'sample.vue')).toEqual(['<dialog>', 'inert'])
})
