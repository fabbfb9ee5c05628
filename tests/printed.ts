/** Cell of a full-width character by font, in dots; half-width ones take half. */
const cells: Record<string, number> = { 8: 24, 40: 24, 55: 16 }

/** Bytes that a QR code holds by version, from 1 on. */
const capacities = [14, 26, 42, 62, 84, 106, 122, 152, 180, 213]

const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

/** Draws what a printer was sent as an SVG picture, one unit to a dot. */
export function drawn(bytes: Uint8Array): string {
  const lines = new TextDecoder('gbk').decode(bytes).split('\n')
  const shapes: string[] = []
  let [width, height] = [0, 0]
  let zoom = [1, 1]
  let centred = false

  const text = (font: string, x: number, y: number, shown: string) => {
    const cell = cells[font] ?? 24
    const length = [...shown].reduce((sum, character) => sum + (character > '\xff' ? cell : cell / 2), 0)
    const [across = 1, down = 1] = zoom
    const from = centred ? (width - length * across) / 2 : x
    shapes.push(
      `<text transform="translate(${from} ${y}) scale(${across} ${down})" y="${cell * 0.86}" font-size="${cell}"` +
        ` textLength="${length}" lengthAdjust="spacingAndGlyphs" xml:space="preserve">${escaped(shown)}</text>`,
    )
  }

  for (let i = 0; i < lines.length; i++) {
    const [command = '', ...rest] = lines[i]!.split(' ')
    const numbers = rest.map(Number)
    const [a = 0, b = 0, c = 0, d = 0] = numbers
    if (command === '!') height = d
    else if (command === 'PAGE-WIDTH') width = a
    else if (command === 'SETMAG') zoom = numbers
    else if (command === 'CENTER' || command === 'LEFT') centred = command === 'CENTER'
    else if (command === 'T') text(rest[0]!, c, d, rest.slice(4).join(' '))
    else if (command === 'L') shapes.push(`<rect x="${a}" y="${b}" width="${c - a}" height="2"/>`)
    else if (command === 'B') {
      const data = lines[++i]!.slice(3)
      const version = capacities.findIndex((most) => data.length <= most) + 1
      const side = 5 * (17 + 4 * version)
      shapes.push(
        `<rect x="${b}" y="${c}" width="${side}" height="${side}" fill="none" stroke="#000" stroke-width="5"/>`,
      )
    } else if (command && !['ENDQR', 'PRINT', 'ZPROTATE0'].includes(command))
      throw new Error(`unknown command ${lines[i]}`)
  }
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" font-family="monospace">` +
    `<rect width="100%" height="100%" fill="#fff"/>${shapes.join('')}</svg>`
  )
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
