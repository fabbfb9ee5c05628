/** Cell of a full-width character by font, in dots; half-width ones take half. */
const cells: Record<string, number> = { 8: 24, 40: 24, 55: 16 }

/** Bytes that a QR code holds by version, from 1 on. */
const capacities = [14, 26, 42, 62, 84, 106, 122, 152, 180, 213]

interface Box {
  x: number
  y: number
  width: number
  height: number
}

interface Text extends Box {
  text: string
  /** Dots of a full-width character before it is magnified. */
  cell: number
}

interface Print extends Box {
  texts: Text[]
  rules: Box[]
  codes: Box[]
}

/** A text's length in half-width characters. */
const halves = (text: string) => [...text].reduce((sum, character) => sum + (character > '\xff' ? 2 : 1), 0)

/** Where a printer that is sent these bytes puts what, in dots. */
function placed(bytes: Uint8Array): Print {
  const lines = new TextDecoder('gbk').decode(bytes).split('\n')
  const print: Print = { x: 0, y: 0, width: 0, height: 0, texts: [], rules: [], codes: [] }
  let zoom = [1, 1]
  let centred = false

  for (let i = 0; i < lines.length; i++) {
    const [command = '', ...rest] = lines[i]!.split(' ')
    const numbers = rest.map(Number)
    const [a = 0, b = 0, c = 0, d = 0] = numbers
    if (command === '!') print.height = d
    else if (command === 'PAGE-WIDTH') print.width = a
    else if (command === 'SETMAG') zoom = numbers
    else if (command === 'CENTER' || command === 'LEFT') centred = command === 'CENTER'
    else if (command === 'T') {
      const text = rest.slice(4).join(' ')
      const cell = cells[a]!
      const [across = 1, down = 1] = zoom
      const width = (halves(text) * cell * across) / 2
      print.texts.push({ x: centred ? (print.width - width) / 2 : c, y: d, width, height: cell * down, text, cell })
    } else if (command === 'L') print.rules.push({ x: a, y: b, width: c - a, height: 2 })
    else if (command === 'B') {
      const data = lines[++i]!.slice(3)
      const side = numbers[6]! * (21 + 4 * capacities.findIndex((most) => data.length <= most))
      print.codes.push({ x: b, y: c, width: side, height: side })
    } else if (command && !['ENDQR', 'PRINT', 'ZPROTATE0'].includes(command))
      throw new Error(`unknown command ${lines[i]}`)
  }
  return print
}

const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

/** Draws what a printer was sent as an SVG picture, one unit to a dot. */
export function drawn(bytes: Uint8Array): string {
  const { width, height, texts, rules, codes } = placed(bytes)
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
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" font-family="monospace">` +
    `<rect width="100%" height="100%" fill="#fff"/>${[...letters, ...lines, ...squares].join('')}</svg>`
  )
}

const meet = (one: Box, other: Box) =>
  one.x < other.x + other.width &&
  other.x < one.x + one.width &&
  one.y < other.y + other.height &&
  other.y < one.y + one.height

/** What can't be read on a print: texts and codes that lie on another one or pass the paper's edge. */
export function unreadable(bytes: Uint8Array): string[] {
  const { width, texts, codes } = placed(bytes)
  const inked = texts.flatMap((box) => {
    const seen = halves(box.text.trimEnd())
    return seen ? { ...box, width: (box.width * seen) / halves(box.text) } : []
  })
  const all = [...inked, ...codes.map((box) => ({ ...box, text: 'QR code' }))]
  return all.flatMap((one, at) => [
    ...(one.x < 0 || one.x + one.width > width ? [`${one.text} | edge`] : []),
    ...all
      .slice(at + 1)
      .filter((other) => meet(one, other))
      .map((other) => `${one.text} | ${other.text}`),
  ])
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
