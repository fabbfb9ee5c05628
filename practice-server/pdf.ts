/**
 * Writes a PDF by hand as numbered objects joined into one string. Four fixed ones hold the
 * catalogue, the page tree and the font; each page then adds its own object and its content
 * stream. An object's number is its place in the array plus one, so page index 1 is object 7 and
 * its stream 8.
 */
const linesOnPage = 50

/** A plain PDF of text lines, in the Chinese font that every viewer brings along. */
export function pdf(lines: string[]): Buffer {
  const pages: string[][] = []
  for (let start = 0; start < lines.length; start += linesOnPage) pages.push(lines.slice(start, start + linesOnPage))
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((_, index) => `${index * 2 + 5} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [4 0 R] >>',
    `<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /CIDSystemInfo << /Registry (Adobe) /Ordering (GB1)
/Supplement 2 >> /DW 1000 /W [1 95 500] >>`,
  ]
  pages.forEach((page, index) => {
    // The font's encoding reads two bytes a character, high byte first, while utf16le puts the low
    // one first. Hex also keeps the text plain ASCII.
    const text = page.map((line) => `<${Buffer.from(line, 'utf16le').swap16().toString('hex')}> Tj T*`).join('\n')
    const content = `BT /F1 10 Tf 15 TL 40 800 Td\n${text}\nET`
    objects.push(
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Resources << /Font << /F1 3 0 R >> >>
/Contents ${index * 2 + 6} 0 R >>`,
      `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    )
  })
  let file = '%PDF-1.4\n'
  // Offsets count characters, which equal bytes only because Latin-1 writes one byte for each. An
  // entry must stay exactly 20 bytes long.
  const offsets = objects.map((object, index) => {
    const offset = file.length
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
    return `${String(offset).padStart(10, '0')} 00000 n \n`
  })
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${offsets.join('')}trailer
<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`
  return Buffer.from(file, 'latin1')
}
