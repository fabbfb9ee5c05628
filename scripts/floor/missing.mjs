import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

const require = createRequire(import.meta.url)
const { api, css, html, javascript } = require('@mdn/browser-compat-data')
const { webView, ios } = require('./versions.json')

export const oldestPhones = `iOS ${ios} or Android's web view ${webView}`

const has = (support, version) =>
  [support ?? []]
    .flat()
    .some(
      (since) =>
        !(since.flags || since.prefix || since.alternative_name) &&
        parseFloat(String(since.version_added).replace('≤', '')) <= parseFloat(version),
    )

/** Whether one of the oldest phones lacks a feature. One that the data doesn't know isn't missing. */
function isMissing(feature) {
  const support = feature?.__compat?.support
  return Boolean(support) && !(has(support.webview_android, webView) && has(support.safari_ios, ios))
}

/** The members that the app brings along for phones without them. */
const supplied = [
  ...readFileSync(require.resolve('../../src/platform/supplied.ts'), 'utf8').matchAll(
    /^supply\(\s*(\w+)(?:\.prototype)?,\s*'(\w+)'/gm,
  ),
].map(([, owner, name]) => `${owner === 'globalThis' ? 'Window' : owner}.${name}`)

/** Everything of the language's and the browser's library that one of the two lacks; globals belong to "Window". */
export const missingMembers = Object.entries({ ...api, ...javascript.builtins }).flatMap(([owner, members]) =>
  isMissing(members)
    ? [{ owner: 'Window', name: owner }]
    : Object.keys(members)
        .filter((name) => name !== owner && isMissing(members[name]))
        .map((name) => ({ owner, name: name.replace(/_static$/, ''), onClass: name.endsWith('_static') })),
)

export const isSupplied = ({ owner, name }) => supplied.includes(`${owner}.${name}`)

export const lacksAttribute = (tag, name) => isMissing(html.global_attributes[name] ?? html.elements[tag]?.[name])
export const lacksElement = (tag) => isMissing(html.elements[tag])

export const lacksInStyles = {
  rule: (name) => isMissing(css['at-rules'][name]),
  selector: (name) => isMissing(css.selectors[name]),
  property: (name) => isMissing(css.properties[name]),
  keyword: (property, word) => isMissing(css.properties[property]?.[word]),
  function: (name) => isMissing(css.types[name] ?? css.types.color[name] ?? css.types.image[name]),
  unit: (name) => /^([dsl]v(h|w|min|max)|cq(w|h|i|b|min|max))$/.test(name) || isMissing(css.types.length[name]),
}
