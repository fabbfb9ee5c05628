import { parse, type Plugin as StylePlugin } from 'postcss'
import type { Plugin } from 'vite'
import versions from './versions.json' with { type: 'json' }

/** Styles that a phone may ignore: everything can still be read and used. */
const niceties = [
  'accent-color',
  'appearance',
  'backdrop-filter',
  'backface-visibility',
  'contain',
  'content-visibility',
  'cursor',
  'overflow-anchor',
  'overscroll-behavior',
  'resize',
  'scrollbar-width',
  'text-size-adjust',
  'text-wrap',
  'user-select',
]

/** Replaces newer styles by older ones that mean the same. */
const olderWords: StylePlugin = {
  postcssPlugin: 'older-words',
  Declaration(style) {
    const { prop, value } = style
    if (prop === 'overflow-wrap' && value === 'anywhere') style.assign({ prop: 'word-break', value: 'break-word' })
    if (/^(align|justify)-/.test(prop) && /^(start|end)$/.test(value)) style.value = `flex-${value}`
  },
}

/** What a style sheet needs that the oldest phones lack, each with the rule in which it stands. */
export async function tooNewInStyles(sheet: string): Promise<string[]> {
  const { lacksInStyles: lacks } = await import('./missing.mjs')
  const found: string[] = []
  const each = (text: string, pattern: RegExp, isMissing: (name: string) => boolean, place: string) => {
    for (const [whole, name] of text.matchAll(pattern)) if (isMissing(name!)) found.push(`"${whole}" in ${place}`)
  }
  parse(sheet).walk((node) => {
    if (node.type === 'atrule' && lacks.rule(node.name)) found.push(`"@${node.name}"`)
    // A rule that only draws the ring of the focus may be dropped.
    if (node.type === 'rule' && !node.selectors.every((one) => one.includes(':focus-visible'))) {
      each(node.selector, /:([a-z][a-z-]*)/g, lacks.selector, node.selector)
      each(node.selector, /:not\(([^()]*)\)/g, (inner) => !/^([.#:]?[\w-]+|\[[^\]]*\])$/.test(inner), node.selector)
    }
    if (node.type !== 'decl') return
    const { prop, parent } = node
    const place = parent?.type === 'rule' ? parent.selector : prop
    // It needs remembered heights, which are younger than itself.
    if (prop === 'content-visibility' && node.value === 'auto') found.push(`"${prop}: auto" in ${place}`)
    if (prop.startsWith('-webkit-') || niceties.some((name) => `${prop}-`.startsWith(`${name}-`))) return
    const value = node.value.replace(/url\([^)]*\)|"[^"]*"|--[\w-]+/g, '')
    if (lacks.property(prop)) return void found.push(`"${prop}" in ${place}`)
    each(value, /([a-z][a-z-]*)\(/g, lacks.function, place)
    each(value, /\b[\d.]+([a-z]+)\b/g, lacks.unit, place)
    each(value, /([a-z][a-z-]*)/g, (word) => lacks.keyword(prop, word), `${prop} of ${place}`)
  })
  return found
}

/** The one piece of syntax that the build can't rewrite and lets pass: it would throw where it is first reached. */
export const tooNewInScript = (code: string): string[] =>
  [...code.matchAll(/\(\?<[=!].{0,30}/g)].map(([text]) => `the look-behind "${text}"`)

/** Written for any browser. Makers number their web views as they like, but all name the engine truly. */
const sendAway = `if (Number((/Chrome\\/(\\d+)/.exec(navigator.userAgent) || [])[1]) < ${versions.webView}) location.replace('update.html')`

/** Builds for the oldest phones, fails where that can't be done, and tells still older ones what to update. */
export const floor = (): Plugin => ({
  name: 'floor',
  // The benchmark's page holds another maker's table, and never comes to a phone.
  apply: (_, { mode }) => mode !== 'bench',
  config: () => ({
    css: { postcss: { plugins: [olderWords] } },
    build: { target: [`chrome${versions.webView}`, `ios${versions.ios}`] },
  }),
  // Newer syntax that can't be rewritten, such as top-level `await`, is only a warning to the bundler.
  onLog(_, log) {
    if (log.code === 'TOLERATED_TRANSFORM') this.error(log)
  },
  transformIndexHtml: () => [{ tag: 'script', children: sendAway, injectTo: 'head' }],
  async writeBundle(_, bundle) {
    const faults: string[] = []
    for (const file of Object.values(bundle)) {
      const sheet = file.type === 'asset' && file.fileName.endsWith('.css') ? String(file.source) : ''
      const found = file.type === 'chunk' ? tooNewInScript(file.code) : await tooNewInStyles(sheet)
      faults.push(...found.map((fault) => `  ${file.fileName}: ${fault}`))
    }
    if (!faults.length) return
    const { oldestPhones } = await import('./missing.mjs')
    this.error(
      `Missing on ${oldestPhones}:\n${faults.join('\n')}\n` +
        'Write it another way (scripts/floor/README.md has the usual ones), ' +
        'or list a property that may be dropped among the niceties in scripts/floor/build.ts.',
    )
  },
})
