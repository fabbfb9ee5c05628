/*
 * Reports library functions, elements and attributes that the compatibility data marks as missing,
 * except members that the app supplies. Identifiers are first sorted out by name, then by their
 * declaration and the type of the object they are used on. Elements in Vue templates are looked up
 * by tag and attribute name, without types.
 */
import { isSupplied, lacksAttribute, lacksElement, missingMembers, oldestPhones } from './missing.mjs'

const missing = missingMembers.filter((member) => !isSupplied(member))
/**
 * Dismisses other identifiers by a cheap lookup, before the type checker is asked.
 */
const names = new Set(missing.map(({ name }) => name))

/** Hints to the browser: a phone that doesn't know them does the same a little less well. */
const hints = ['loading', 'autocapitalize', 'autocorrect', 'autocomplete', 'autofocus', 'spellcheck']

/** Tells where the app's own code uses a function, element or attribute that the oldest phones lack. */
export const floorRule = {
  meta: {
    type: 'problem',
    messages: {
      script: `{{name}} is missing on ${oldestPhones}. Write it another way, or add it to src/platform/supplied.ts.`,
      markup: `{{name}} does nothing on ${oldestPhones}. Do without it, or list it as a hint in scripts/floor/lint.mjs.`,
    },
  },
  create({ sourceCode, report }) {
    const services = sourceCode.parserServices
    const tell = (node, messageId, name) => report({ node, messageId, data: { name } })

    // One declaration in TypeScript's own library files is enough. A name without a symbol has no
    // declarations and counts as the app's own.
    function isOfLibrary(node) {
      const declarations = services.getSymbolAtLocation(node)?.declarations ?? []
      return declarations.some((one) => services.program.isSourceFileDefaultLibrary(one.getSourceFile()))
    }

    const scripts = {
      Identifier(node) {
        const { name, parent } = node
        // Names used as types are gone at run time, so they can't fail on a phone.
        if (!names.has(name) || /^TS(TypeReference|TypeQuery|QualifiedName)$/.test(parent.type)) return
        if (!isOfLibrary(node)) return
        // A property belongs to the type of its object, `[1].findLast` to "Array"; a bare name
        // such as `structuredClone` is looked up under "Window".
        const owners = parent.property === node ? namesOf(services.getTypeAtLocation(parent.object)) : ['Window']
        // A member of the class itself counts only where the class is written out, as in
        // `AbortSignal.timeout`.
        const member = missing.find(
          (one) => one.name === name && (one.onClass ? parent.object?.name === one.owner : owners.includes(one.owner)),
        )
        if (member) tell(node, 'script', `${member.owner}.${name}`)
      },
    }
    const markup = {
      VElement(node) {
        // Capitals and hyphens mark components; the other three names are handled by Vue.
        if (/^[A-Z]|-|^component$|^slot$|^template$/.test(node.rawName)) return
        if (lacksElement(node.rawName)) tell(node.startTag, 'markup', `<${node.rawName}>`)
        for (const { key, directive } of node.startTag.attributes) {
          const name = directive ? key.name.name === 'bind' && key.argument?.name : key.name
          if (!hints.includes(name) && lacksAttribute(node.rawName, name)) tell(key, 'markup', name)
        }
      },
    }
    // Vue's parser offers this function to walk template and script together; with other parsers
    // only the script is visited.
    return services.defineTemplateBodyVisitor?.(markup, scripts) ?? scripts
  },
}

/** A type and all that it comes from, named as at run time: `ReadonlyArray` and `ArrayConstructor` are `Array`. */
function namesOf(type) {
  // Turns a primitive into its object type, so that a text is looked up as `String`.
  const apparent = type.checker.getApparentType(type)
  if (apparent.isUnionOrIntersection()) return apparent.types.flatMap(namesOf)
  const own = apparent.symbol?.name.replace(/^Readonly|Constructor$/g, '').replace('globalThis', 'Window')
  // An instance such as `number[]` keeps its bases on the generic target. Climbing them is how
  // `checkVisibility` on an input element is found under "Element".
  return [own, ...((apparent.target ?? apparent).getBaseTypes() ?? []).flatMap(namesOf)]
}
