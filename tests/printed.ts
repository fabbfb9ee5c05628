/** How far a printer's head reaches by the width of its page, in dots: short of the paper's edge, or past it. */
const heads: Record<number, number> = { 464: 384, 640: 576, 880: 832, 1680: 1728 }

/** Cell of a full-width character by font, in dots; half-width ones take half. */
const cells: Record<string, number> = { 8: 24, 40: 24, 55: 16 }

/** Bytes that a QR code holds by version, from 1 on. */
const capacities = [14, 26, 42, 62, 84, 106, 122, 152, 180, 213]

/** The least distance between a figure and its neighbour. Any closer, they would read as one. */
const apart = 8

interface Box {
  x: number
  y: number
  width: number
  height: number
}

interface Code extends Box {
  /** Dots of a module. */
  unit: number
}

interface Text extends Box {
  text: string
  /** Dots of a full-width character before it is magnified. */
  cell: number
}

interface Print {
  paper: number
  head: number
  height: number
  texts: Text[]
  rules: Box[]
  codes: Code[]
}

/** A text's length in half-width characters. */
const halves = (text: string) => [...text].reduce((sum, character) => sum + (character > '\xff' ? 2 : 1), 0)

/** Where a printer that is sent these bytes puts what, in dots. It centres by its head, or by the page. */
function placed(bytes: Uint8Array, centre: 'head' | 'paper' = 'head'): Print {
  const lines = new TextDecoder('gbk').decode(bytes).split('\n')
  const print: Print = { paper: 0, head: 0, height: 0, texts: [], rules: [], codes: [] }
  let zoom = [1, 1]
  let centred = false

  for (let i = 0; i < lines.length; i++) {
    const [command = '', ...rest] = lines[i]!.split(' ')
    const numbers = rest.map(Number)
    const [a = 0, b = 0, c = 0, d = 0] = numbers
    if (command === '!') print.height = d
    else if (command === 'PAGE-WIDTH') Object.assign(print, { paper: a, head: heads[a] })
    else if (command === 'SETMAG') zoom = numbers
    else if (command === 'CENTER' || command === 'LEFT') centred = command === 'CENTER'
    else if (command === 'T') {
      const text = rest.slice(4).join(' ')
      const cell = cells[a]!
      const [across = 1, down = 1] = zoom
      const width = (halves(text) * cell * across) / 2
      print.texts.push({ x: centred ? (print[centre] - width) / 2 : c, y: d, width, height: cell * down, text, cell })
    } else if (command === 'L') print.rules.push({ x: a, y: b, width: c - a, height: 2 })
    else if (command === 'B') {
      const data = lines[++i]!.slice(3)
      const unit = numbers[6]!
      const side = unit * (21 + 4 * capacities.findIndex((most) => halves(data) <= most))
      print.codes.push({ x: b, y: c, width: side, height: side, unit })
    } else if (command && !['ENDQR', 'PRINT', 'ZPROTATE0'].includes(command))
      throw new Error(`unknown command ${lines[i]}`)
  }
  return print
}

const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

/** Draws the paper that a printer gives for these bytes as an SVG picture, one unit to a dot. */
export function pictureOf(bytes: Uint8Array): string {
  const { paper, head, height, texts, rules, codes } = placed(bytes)
  const letters = texts.map(({ text, cell, ...box }) => {
    let end = 0
    const places = [...text].map(
      (character) => (end += (halves(character) * cell) / 2) - (halves(character) * cell) / 2,
    )
    const scale = `${box.width / (end || 1)} ${box.height / cell}`
    return (
      `<text transform="translate(${box.x} ${box.y}) scale(${scale})" x="${places.join(' ')}" y="${cell * 0.86}"` +
      ` font-size="${cell}" xml:space="preserve">${escaped(text)}</text>`
    )
  })
  const shape = ({ x, y, width, height }: Box, more = '') =>
    `<rect x="${x}" y="${y}" width="${width}" height="${height}"${more}/>`
  const lines = rules.map((box) => shape(box))
  const squares = codes.map((box) => shape(box, ' fill="none" stroke="#000" stroke-width="5"'))
  // The inner picture ends where the head does.
  const sized = (width: number) => `width="${width}" height="${height}"`
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" ${sized(paper)} font-family="monospace">` +
    `<rect width="100%" height="100%" fill="#fff"/><svg x="${Math.max(0, (paper - head) / 2)}" ${sized(head)}>` +
    `${[...letters, ...lines, ...squares].join('')}</svg></svg>`
  )
}

const meet = (one: Box, other: Box) =>
  one.x < other.x + other.width &&
  other.x < one.x + one.width &&
  one.y < other.y + other.height &&
  other.y < one.y + one.height

/** Whether two texts meet at a figure, so that they would read as one. */
const joined = (left: Text, right: Text) =>
  left.x < right.x
    ? /\d\||\|[-\d]/.test(`${left.text.trimEnd()}|${right.text}`) && meet({ ...left, width: left.width + apart }, right)
    : false

/**
 * What can't be read on a print: texts and codes that lie on another one or stand where the head doesn't reach, rules
 * through letters, figures that read as one with their neighbour, and codes too fine for a phone.
 */
export function unreadable(bytes: Uint8Array): string[] {
  const faults = (['head', 'paper'] as const).flatMap((centre) => {
    const { paper, head, texts, rules, codes } = placed(bytes, centre)
    const inked = texts.flatMap((box) => {
      const seen = halves(box.text.trimEnd())
      return seen ? { ...box, width: (box.width * seen) / halves(box.text) } : []
    })
    const all = [...inked, ...codes.map((box) => ({ ...box, text: 'QR code', cell: 0 }))]
    const tooFine = codes.flatMap(({ unit }) => (unit < 3 ? `QR code of ${unit} dots` : []))
    const spoilt = all.flatMap((one, at) => [
      ...(one.x < 0 || one.x + one.width > Math.min(paper, head) ? [`${one.text} | edge`] : []),
      ...(rules.some((rule) => meet(one, rule)) ? [`${one.text} | rule`] : []),
      ...all
        .slice(at + 1)
        .filter((other) => meet(one, other) || joined(one, other) || joined(other, one))
        .map((other) => `${one.text} | ${other.text}`),
    ])
    return [...tooFine, ...spoilt]
  })
  return [...new Set(faults)]
}

/**
 * The figures that a reader finds under these headings, row by row, on a print of only a table. He counts no white
 * lines, and takes one with letters for more of the texts above.
 */
export function figuresUnder(headings: readonly string[], bytes: Uint8Array): Record<string, number>[] {
  const { texts, rules } = placed(bytes)
  const [first = [], ...rows] = rules.slice(1).map(({ y: end }, i) => {
    const seen = texts.filter(({ text, y }) => text.trim() && y > rules[i]!.y && y < end)
    const heights = [...new Set(seen.map(({ y }) => y))].sort((one, other) => one - other)
    return heights.map((height) => seen.filter(({ y }) => y === height))
  })
  const digitsOf = ({ text, x, width }: Text) =>
    [...text].flatMap((digit, i) =>
      /\d/.test(digit) ? { digit, x: x + (width * halves(text.slice(0, i))) / halves(text) } : [],
    )
  return rows.map((row) => {
    const lines = row.filter((line, i) => !i || !line.some(({ text }) => /\p{L}/u.test(text)))
    const figures = first.flatMap((line, i) =>
      line.map(({ text, x }, at) => {
        const end = line[at + 1]?.x ?? Infinity
        const under = lines[i]?.flatMap(digitsOf).filter((digit) => digit.x >= x && digit.x < end) ?? []
        return [text, Number(under.map(({ digit }) => digit).join(''))] as const
      }),
    )
    return Object.fromEntries(figures.filter(([heading, figure]) => headings.includes(heading) && figure))
  })
}

/**
 * Runs in a page before the app: gives the browser a Bluetooth printer that keeps all it is sent in
 * `window.printed`. While `window.printerFault` is "off" it can't be reached, with "drop" it fails in the middle.
 */
export function recordedPrinter(): void {
  const printed: number[] = []
  const state = Object.assign(window, { printed, printerFault: '' })
  const device = Object.assign(new EventTarget(), { id: 'printer', name: '仓库打印机', gatt: {} })
  const properties = { write: true, notify: true }
  const characteristic = {
    uuid: '0000ff02-0000-1000-8000-00805f9b34fb',
    properties,
    getDescriptors: () => Promise.resolve([]),
    writeValueWithResponse(value: DataView) {
      if (state.printerFault === 'drop' && printed.length > 300) {
        device.dispatchEvent(new Event('gattserverdisconnected'))
        return Promise.reject(new Error('GATT Server is disconnected'))
      }
      printed.push(...new Uint8Array(value.buffer, value.byteOffset, value.byteLength))
      return Promise.resolve()
    },
  }
  const service = {
    uuid: '0000ff00-0000-1000-8000-00805f9b34fb',
    getCharacteristics: () => Promise.resolve([characteristic]),
    getCharacteristic: () => Promise.resolve(characteristic),
  }
  device.gatt = {
    connect: () => (state.printerFault === 'off' ? Promise.reject(new Error('out of range')) : Promise.resolve()),
    disconnect: () => device.dispatchEvent(new Event('gattserverdisconnected')),
    getPrimaryServices: () => Promise.resolve([service]),
    getPrimaryService: () => Promise.resolve(service),
  }
  Object.defineProperty(navigator, 'bluetooth', {
    value: Object.assign(new EventTarget(), {
      getAvailability: () => Promise.resolve(true),
      requestDevice: () => Promise.resolve(device),
    }),
  })
}
