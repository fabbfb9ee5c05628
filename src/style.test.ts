/*
 * Checks the WCAG contrast of text colours read from the stylesheet's source.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

const style = readFileSync('src/style.css', 'utf8')

function luminance(variable: string): number {
  // Needs six hex digits: for `#fff` there is no match, and `slice` throws.
  const channels = new RegExp(`${variable}: #(..)(..)(..);`).exec(style)!.slice(1)
  const [red, green, blue] = channels.map((hex) => ((parseInt(hex, 16) / 255 + 0.055) / 1.055) ** 2.4)
  return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue!
}

test.each(['--quiet', '--faint'])('text in %s can be read on the grey ground', (colour) => {
  // The ground is the numerator, so it has to be the lighter colour.
  expect((luminance('--ground') + 0.05) / (luminance(colour) + 0.05)).toBeGreaterThanOrEqual(4.5)
})
