import { gbkLength } from './gbk'

/** In half-width characters. Blanks at the end don't count: nobody sees them. */
export const widthOf = (text: string): number => gbkLength(text.trimEnd())

/** What isn't broken: a Latin word, a figure or a Chinese character, with the marks around it. */
export const wordsOf = (text: string): string[] =>
  text.match(/\s+|[（《“]*([!-~]+|[^\s!-~][)\],.;:!?%]*)[，。、；：！？）》”]*/gu) ?? []

/** The text in lines of this width, those after the first one shorter by the indent. */
export function wrapped(text: string, width: number, indent = 0): string[] {
  if (widthOf(text) <= width) return [text]
  const words = wordsOf(text).flatMap((word) => (widthOf(word) > width - indent ? [...word] : word))
  const lines = ['']
  for (const word of words) {
    const longer = lines.at(-1)! + word
    if (widthOf(longer) <= width - (lines.length > 1 ? indent : 0)) lines[lines.length - 1] = longer
    else lines.push(word)
  }
  return lines
}

/** The least width at which a text takes no more lines than at this one: no character is left on its own. */
export function evenWidth(text: string, width: number): number {
  const longest = Math.max(0, ...wordsOf(text).map(widthOf))
  const { length } = wrapped(text, width)
  while (width > longest && wrapped(text, width - 1).length === length) width--
  return width
}
