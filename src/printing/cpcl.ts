/** The printer's commands, one line each. Numbers stand as computed, fractions included. */

// The list of commands is complete, for pages to come; not all are used yet.

const turned = (word: string, rotation: number) => word + (['', '90', '180', '270'][rotation] ?? '')

/** A line break in a name or remark would end the command and begin another one. */
const inOneLine = (text: string) => text.replace(/[\x00-\x1f\x7f]/g, ' ')

export const CreatCPCLPage = (width: number, height: number, quantity: number, rotation = 0, offset = 0) =>
  `! ${offset} 200 200 ${height} ${quantity}\nPAGE-WIDTH ${width}\nZPROTATE${[0, 90, 180, 270][rotation] ?? 0}\n`

export const addCPCLText = (x: number, y: number, font: number, size: number, rotation: number, text: string) =>
  `${turned('T', rotation)} ${font} ${size} ${x} ${y} ${inOneLine(text)}\n`

export const addCPCLBKVText = (x: number, y: number, font: number, size: number, rotation: number, text: string) =>
  `${turned('BKT', rotation)} ${font} ${size} ${x} ${y} ${inOneLine(text)}\n`

export const addCPCLLine = (x0: number, y0: number, x1: number, y1: number, width: number) =>
  `L ${x0} ${y0} ${x1} ${y1} ${width}\n`

export const addCPCLInverseLine = (x0: number, y0: number, x1: number, y1: number, width: number) =>
  `IL ${x0} ${y0} ${x1} ${y1} ${width}\n`

export const addCPCLBox = (x0: number, y0: number, x1: number, y1: number, width: number) =>
  `BOX ${x0} ${y0} ${x1} ${y1} ${width}\n`

export const addCPCLBarCode = (
  x: number,
  y: number,
  type: string,
  height: number,
  direction: number,
  width: number,
  ratio: number,
  data: string,
) => `${direction === 0 ? 'B' : 'VB'} ${type} ${width} ${ratio} ${height} ${x} ${y} ${inOneLine(data)}\n`

export const addCPCLQRCode = (x: number, y: number, level: string, model: number, unit: number, data: string) =>
  `B QR ${x} ${y} M ${model} U ${unit}\n${level}A,${inOneLine(data)}\nENDQR\n`

export const addCPCLLocation = (justification: number) => ({ 1: 'RIGHT\n', 2: 'CENTER\n' })[justification] ?? 'LEFT\n'

export const addCPCLSETMAG = (width: number, height: number) => `SETMAG ${width} ${height}\n`

export const addCPCLSETBOLD = (weight: number) => `SETBOLD ${weight}\n`

export const addCPCLUNDERLINE = (on: boolean) => `UNDERLINE ${on ? 'ON' : 'OFF'}\n`

export const addCPCLBACKGROUND = (level: number) => `BACKGROUND ${level > 255 || level < 0 ? 255 : level}\n`

export const addCPCLSENSE = () => 'BAR-SENSE\nFORM\n'

export const addCPCLSENSELEFT = () => 'BAR-SENSE LEFT\nFORM\n'

export const addCPCLGAP = () => 'GAP-SENSE\nFORM\n'

/** A test pattern of eight by eight bytes. */
export const addCPCLImageCmd = (x: number, y: number) => `EG 8 8 ${x} ${y}${' 0F'.repeat(64)}\n`

export const addCPCLPrint = () => 'PRINT\n'
