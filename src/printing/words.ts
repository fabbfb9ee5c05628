import { gbkLength } from './gbk'

/** The width of a text in half-width characters, without blanks at its end. */
export const widthOf = (text: string): number => gbkLength(text.trimEnd())

/**
 * The parts of a text that stay whole: Latin words, figures and Chinese characters, with the marks around them. A short
 * figure at the end belongs to what stands before it, or it would read as a quantity in the next line.
 */
export const wordsOf = (text: string): string[] =>
  text.match(
    /\s+|[（《“]*(([!-~]{1,9}\s|[^\s!-~]\s?)[-#/]?\d{1,5}(?!\S)|[!-~]+|[^\s!-~][)\],.;:!?%]*)[，。、；：！？）》”]*/gu,
  ) ?? []

/**
 * The text in lines of this width. All but the first are shorter by the indent. What is too wide to stay whole is first
 * parted at its blanks and before its figures.
 */
export function wrapped(text: string, width: number, indent = 0): string[] {
  if (widthOf(text) <= width) return [text]
  const isTooWide = (word: string) => widthOf(word) > width - indent
  const words = wordsOf(text)
    .flatMap((word) => (isTooWide(word) ? word.match(/[!-~]+\s*|[^!-~]\s*/gu)! : word))
    .flatMap((part) => (isTooWide(part) ? [...part] : part))
  const lines = ['']
  for (const word of words) {
    const longer = lines.at(-1)! + word
    if (widthOf(longer) <= width - (lines.length > 1 ? indent : 0)) lines[lines.length - 1] = longer
    else lines.push(word)
  }
  return lines
}

/** The least width at which a text takes no more lines than at this one, so that no character is left on its own. */
export function evenWidth(text: string, width: number): number {
  const longest = Math.max(0, ...wordsOf(text).map(widthOf))
  const { length } = wrapped(text, width)
  while (width > longest && wrapped(text, width - 1).length === length) width--
  return width
}
