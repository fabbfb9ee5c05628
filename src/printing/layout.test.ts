/*
 * Compares the printer commands of bills with wanted ones, first for whole pages, then for picked
 * lines. The tests go through `page`, which adds the settings a kind starts with, builds the page
 * and splits it into lines; `cells` and `marked` reduce these to positions and texts. Positions
 * are in dots from the top left, so a change of spacing high on a page moves all the expected
 * numbers below it.
 */
import { describe, expect, it } from 'vitest'
import { columnsOf, startingSettings } from '@/store/printDefaults'
import { printKind } from '@/store/printKinds'
import { pictureOf } from '../../tests/printed'
import { toGbk } from './gbk'
import { buildPage } from './layout'
import type { PrintSettings, PrintSource } from './types'

/**
 * `changed` replaces whole settings: a test that gives modelSchemeList must bring every column it
 * wants.
 */
const settingsOf = (kind: string, changed: Partial<PrintSettings> = {}): PrintSettings => ({
  ...startingSettings(printKind(kind)!),
  ...changed,
})

function page(
  source: Partial<PrintSource> & { kind: string },
  changed: Partial<PrintSettings> = {},
  ticked = '',
  breakLine = false,
): string[] {
  const whole = { values: {}, rows: () => [], ...source }
  return buildPage(whole, settingsOf(source.kind, changed), ticked.split(' '), breakLine).split('\n')
}

/**
 * Lacks price, discount and money, though the scheme that WFSHD1 starts with lists them. The
 * expected page then has three headings only.
 */
const shirt = { modelCode: 'A01', modelName: '衬衫', num: 12 }

describe('whole pages', () => {
  const time = '2024-03-05 9:05:07'
  // Name, printed lines and wanted text. The pages are built while the tests are collected, so an
  // error thrown in `buildPage` stops the file and not just one example. The height in the first
  // wanted line is the y of the last row plus 200: 906 + 200 = 1106.
  const examples: [string, string[], string][] = [
    [
      'shipment',
      page(
        {
          kind: 'FHD1',
          values: { FClientName: '客户甲', code: 'FH001', sumNum: 3, sumMoney: 360 },
          // Six columns don't fit side by side on 464 dots, so each row takes two lines, 30 dots
          // apart. The order of the ticks doesn't matter: the customer still prints before the
          // code. The totals aim for 0.6 × 464 = 278.4 but move left to 168 together, so that the
          // longer one fits.
          rows: () => [
            { modelCode: 'A2603', modelName: '针织修身连衣裙', num: 3, price: 120, discount: 1, money: 360 },
          ],
        },
        {},
        'sumMoney sumNum code FClientName',
      ),
      `! 0 200 200 1106 1
PAGE-WIDTH 464
ZPROTATE0
LEFT
SETMAG 3 3
T 8 0 84 50 发货单
LEFT
L 10 160 454 160 2
SETMAG 1 2
T 40 0 10 200 客    户: 客户甲
T 40 0 10 260 单据编号: FH001
L 10 340 454 340 2
SETMAG 1 1
T 8 0 10 358 款号
T 8 0 125 358 款名
T 8 0 10 388 数量
T 8 0 125 388 单价
T 8 0 230 388 折扣
T 8 0 336 388 金额
L 10 428 454 428 2
T 8 0 10 446 A2603
T 8 0 125 446 针织修身连衣裙
T 8 0 10 476 3
T 8 0 125 476 120
T 8 0 230 476 1
T 8 0 336 476 360
L 10 516 454 516 2
SETMAG 2 2
T 8 0 10 556 合计
T 8 0 168 556 销售: 3
T 8 0 168 626 总额: 360
SETMAG 1 2
L 10 706 454 706 2
SETMAG 1 1
T 8 0 10 906 本报表来自启澜软件
PRINT
`,
    ],
    [
      'goods receipt, whose lines know no price, discount and money',
      page({ kind: 'WFSHD1', rows: () => [shirt] }, { pageWidth: 80 }),
      `! 0 200 200 716 1
PAGE-WIDTH 640
ZPROTATE0
CENTER
SETMAG 3 3
T 8 0 0 50 外发收货单
LEFT
L 10 160 630 160 2
SETMAG 1 1
T 8 0 40 178 款号
T 8 0 130 178 款名
T 8 0 240 178 数量
L 10 218 630 218 2
T 8 0 40 236 A01
T 8 0 130 236 衬衫
T 8 0 240 236 12
SETMAG 1 2
L 10 316 630 316 2
SETMAG 1 1
T 8 0 40 516 本报表来自启澜软件
PRINT
`,
    ],
    [
      'expense bill',
      page(
        {
          kind: 'FYD',
          values: {
            FClientName: '办公室',
            FFormDate: '2024-03-05 14:20:00',
            code: 'FY0001',
            payAccount: '现金',
            sumMoney: 350,
            PrintTime: time,
          },
          // On 880 dots two header fields share a row, the second from the middle at 440. The
          // remark is ticked without a value, so its caption is still wanted, with a space behind
          // the colon that `${''}` keeps from ending the source line.
          rows: () => [
            { serial: 1, FItemName: '房租', FItemType: '', FMoney: '300', FRemark: '' },
            { serial: 2, FItemName: '水费', FItemType: '', FMoney: '50', FRemark: '' },
          ],
        },
        { pageWidth: 110, pageFooter: '谢谢惠顾' },
        'FClientName FFormDate code payAccount serial FItemName FMoney sumMoney remark PrintTime',
      ),
      `! 0 200 200 1180 1
PAGE-WIDTH 880
ZPROTATE0
CENTER
SETMAG 3 3
T 8 0 0 50 费用单
LEFT
L 10 160 870 160 2
SETMAG 1 2
T 40 0 40 200 往来单位: 办公室
T 40 0 440 200 单据日期: 2024-03-05 14:20:00
T 40 0 40 260 单据编号: FY0001
T 40 0 440 260 付款账户: 现金
L 10 340 870 340 2
SETMAG 1 1
T 8 0 40 360 序号
T 8 0 120 360 项目
T 8 0 260 360 金额
L 10 400 870 400 2
T 8 0 40 420 1
T 8 0 120 420 房租
T 8 0 260 420 300
L 10 460 870 460 2
T 8 0 40 480 2
T 8 0 120 480 水费
T 8 0 260 480 50
L 10 520 870 520 2
SETMAG 2 2
T 8 0 40 560 合计
T 8 0 528 560 总额: 350
SETMAG 1 2
L 10 640 870 640 2
T 8 0 40 680 整单备注: ${''}
T 8 0 40 740 打印时间: 2024-03-05 9:05:07
T 8 0 40 820 谢谢惠顾
SETMAG 1 1
T 8 0 40 980 本报表来自启澜软件
PRINT
`,
    ],
    [
      'customer order of cloth',
      page(
        {
          kind: 'KHDD3',
          values: {
            FClientName: '东方布行',
            FFormDate: '2024-05-06 10:00:00',
            code: 'DD0012',
            FDeliveryAddr: '一号仓',
            sumNumber: 300,
            sumPieces: 6,
            sumMoney: 4500,
            PrintTime: '2024-05-06 9:30:00',
          },
          // The pieces print in brackets behind the quantity, 300(6), though sumPieces isn't
          // ticked. The totals aim for 0.45 × 640 = 288 here and move left to 240 to fit.
          rows: () => [
            { serial: 1, modelName: '棉布', colorName: '红', FNum: 200, FMoney: 3000 },
            { serial: 2, modelName: '麻布', colorName: '白', FNum: 100, FMoney: 1500 },
          ],
        },
        { pageWidth: 80 },
        'FClientName FFormDate code FDeliveryAddr serial modelName colorName FNum FMoney sumNumber sumMoney PrintTime',
      ),
      `! 0 200 200 1270 1
PAGE-WIDTH 640
ZPROTATE0
LEFT
SETMAG 3 3
T 8 0 126 50 客户订单3
LEFT
L 10 160 630 160 2
SETMAG 1 2
T 40 0 10 200 客    户: 东方布行
T 40 0 10 260 单据日期: 2024-05-06 10:00:00
T 40 0 10 320 单据编号: DD0012
T 40 0 10 380 送货地址: 一号仓
L 10 460 630 460 2
SETMAG 1 1
T 8 0 10 480 序号
T 8 0 70 480 货名
T 8 0 180 480 颜色
T 8 0 270 480 数量
T 8 0 330 480 金额
L 10 520 630 520 2
T 8 0 10 540 1
T 8 0 70 540 棉布
T 8 0 180 540 红
T 8 0 270 540 200
T 8 0 330 540 3000
L 10 580 630 580 2
T 8 0 10 600 2
T 8 0 70 600 麻布
T 8 0 180 600 白
T 8 0 270 600 100
T 8 0 330 600 1500
L 10 640 630 640 2
SETMAG 2 2
T 8 0 10 680 合计
T 8 0 240 680 总数: 300(6)匹
T 8 0 240 750 总额: 4500
SETMAG 1 1
L 10 830 630 830 2
T 8 0 10 870 打印时间: 2024-05-06 9:30:00
T 8 0 10 1070 本报表来自启澜软件
PRINT
`,
    ],
    [
      'purchase receipt of cloth',
      page(
        {
          kind: 'CGRK',
          values: { FClientName: '华纺织造', FStore: '面料仓', code: 'RK0031', sumNumber: 150, sumPieces: 3 },
          // The total fits where it is aimed, at 0.45 × 880 = 396. FDeliveryAddr is ticked but has
          // no value, and no row is expected for it.
          rows: () => [{ serial: 1, modelName: '牛仔布', FNum01: 50, FNum02: 48, FNum03: 52, FNum: 150 }],
        },
        { pageWidth: 110 },
        'FClientName FStore code serial modelName FNum01 FNum02 FNum03 FNum sumNumber FDeliveryAddr',
      ),
      `! 0 200 200 980 1
PAGE-WIDTH 880
ZPROTATE0
CENTER
SETMAG 3 3
T 8 0 0 50 采购入库单
LEFT
L 10 160 870 160 2
SETMAG 1 2
T 40 0 40 200 供 应 商: 华纺织造
T 40 0 440 200 仓    库: 面料仓
T 40 0 40 260 单据编号: RK0031
L 10 340 870 340 2
SETMAG 1 1
T 8 0 40 360 序号
T 8 0 100 360 货名
T 8 0 200 360 <1>
T 8 0 240 360 <2>
T 8 0 280 360 <3>
T 8 0 320 360 数量
L 10 400 870 400 2
T 8 0 40 420 1
T 8 0 100 420 牛仔布
T 8 0 200 420 50
T 8 0 240 420 48
T 8 0 280 420 52
T 8 0 320 420 150
L 10 460 870 460 2
SETMAG 2 2
T 8 0 40 500 合计
T 8 0 396 500 总数: 150(3)匹
SETMAG 1 1
L 10 580 870 580 2
T 8 0 40 780 本报表来自启澜软件
PRINT
`,
    ],
  ]
  it.each(examples)('%s', (_, lines, wanted) => {
    expect(lines.join('\n')).toBe(wanted)
    // The renderer knows every command that is printed.
    expect(pictureOf(toGbk(wanted))).toContain('本报表来自启澜软件')
  })
})

describe('copies', () => {
  const marked = (lines: string[], what: string) =>
    lines.filter((line) => line.endsWith(what)).map((line) => line.split(' ')[4])

  it('stand below each other and end as the footer setting says', () => {
    // With no rows and nothing ticked, the closing rule is the only one in a copy, 150 dots below
    // the title. A copy takes 350 dots, and the maker's line follows the third alone.
    const three = page({ kind: 'SKD' }, { pagePortion: 3, pageFooterFit: false })
    expect(marked(three, '收款单')).toEqual(['50', '400', '750'])
    expect(three.filter((line) => line.startsWith('L ')).map((line) => line.split(' ')[2])).toEqual([
      '200',
      '550',
      '900',
    ])
    expect(marked(three, '本报表来自启澜软件')).toEqual(['1100'])
    expect(three[0]).toBe('! 0 200 200 1300 1')
  })

  // Kind, setting, then the footers and maker's lines wanted on two copies. With the setting off,
  // a goods bill prints both on the last copy alone, while the other bills still repeat the
  // footer.
  it.each([
    ['FHD1', true, 2, 2],
    ['FHD1', false, 1, 1],
    ['SKD', true, 2, 2],
    ['SKD', false, 2, 1],
    ['CGD', false, 2, 1],
  ])('%s with the footer on every copy %s', (kind, pageFooterFit, footers, makers) => {
    const two = page({ kind }, { pagePortion: 2, pageFooterFit, pageFooter: '谢谢\n再来' })
    expect(marked(two, '再来')).toHaveLength(footers)
    expect(marked(two, '本报表来自启澜软件')).toHaveLength(makers)
  })
})

describe('lines of goods', () => {
  // Cuts the texts of a font to x, y and text, without the first and last, which are the title and
  // the maker's line. Ticked totals or closing texts would be among the cells, as they share font
  // 8.
  const cells = (lines: string[], font = 8) =>
    lines
      .filter((line) => line.startsWith(`T ${font} 0 `))
      .slice(1, -1)
      .map((line) => line.split(' ').slice(3).join(' '))

  it('add up without noise where some are taken back', () => {
    // In floating point 1990 - 1970.1 is 19.90000000000009. Columns without a value are dropped,
    // so the money follows the 90 dots of the code.
    const rows = [1990, -1970.1].map((money) => ({ row: { modelCode: 'A', money }, bySize: {} }))
    const lines = page({ kind: 'FHD1', styles: () => [{ sizes: [], rows }] }, { sizeMode: 'size' })
    expect(cells(lines).slice(-2)).toEqual(['40 352 小计', '130 352 19.9'])
  })

  it('get one column for each size of any style, and their totals', () => {
    // The sizes of both styles are merged in the order of their codes as numbers: 1, 2, 10 gives
    // S, M, L. As text, 10 would come before 2. A size that a style lacks, or has with 0, prints
    // blank.
    const styles = () => [
      {
        sizes: [
          { name: 'M', code: '2' },
          { name: 'L', code: '10' },
        ],
        rows: [{ row: { modelCode: 'A', num: 3, price: 19.9, money: 3 * 19.9 }, bySize: { M: 1, L: 2 } }],
      },
      {
        sizes: [
          { name: 'S', code: '1' },
          { name: 'M', code: '2' },
        ],
        rows: [{ row: { modelCode: 'B', num: 4, price: 0.1, money: 0.4 }, bySize: { S: 4, M: 0 } }],
      },
    ]
    // A width of 0 is unusable, so the quantity gets its starting 80 dots, from 310 to 390.
    const select = [
      { value: 'modelCode', label: '款号', width: 90 },
      { value: 'num', label: '数量', width: 0 },
      { value: 'money', label: '金额', width: 80 },
    ]
    const modelSchemeList = [{ name: '', fontSize: 1, sizeNumWidth: 60, select }]
    const printed = (kind: string) =>
      cells(page({ kind, styles }, { pageWidth: 80, sizeMode: 'size', modelSchemeList }))
    expect(printed('FHD1')).toEqual([
      '40 178 款号',
      '130 178 S',
      '190 178 M',
      '250 178 L',
      '310 178 数量',
      '390 178 金额',
      '40 236 A',
      '130 236 ',
      '190 236 1',
      '250 236 2',
      '310 236 3',
      '390 236 59.7',
      '40 294 B',
      '130 294 4',
      '190 294 ',
      '250 294 ',
      '310 294 4',
      '390 294 0.4',
      '40 352 小计',
      '130 352 4',
      '190 352 1',
      '250 352 2',
      '310 352 7',
      '390 352 60.1',
    ])
    // Here the size columns take the starting 50 dots and not the scheme's 60.
    expect(printed('DBD1').slice(0, 3)).toEqual(['40 178 款号', '130 178 S', '180 178 M'])
  })

  it('give a long name or remark a line to itself where that saves paper', () => {
    const modelName = '加厚羊毛混纺双排扣中长款大衣(女)'
    const modelRemark = '吊牌另装,请分色分码打包,尾数下次补齐'
    const rows = () => [
      {
        modelCode: 'AW2024-3365-1',
        modelName,
        color: '浅卡其色拼接',
        num: 1200,
        price: 1289.5,
        money: 1547400,
        modelRemark,
      },
      { modelCode: 'B', modelName: '连帽卫衣', color: '白', num: 60, price: 89, money: 5340, modelRemark: '' },
    ]
    const scheme = { name: '', fontSize: 1, sizeNumWidth: 50, select: columnsOf('FHD1') }
    const printed = cells(page({ kind: 'FHD1', rows }, { pageWidth: 80, modelSchemeList: [scheme] }))
    // The first row takes three lines, with the name and the remark alone on theirs. The second
    // has no remark, so its last line is left out. An x of 10 in place of 40 shows that the first
    // sheet failed and the page was written again with a narrower margin.
    expect(printed.slice(-8)).toEqual([
      `10 326 ${modelName}`,
      `10 356 ${modelRemark}`,
      '10 414 B',
      '178 414 白',
      '335 414 60',
      '407 414 89',
      '492 414 5340',
      '10 444 连帽卫衣',
    ])
  })

  it('are large, cut and spaced as set', () => {
    const select = [
      { value: 'modelCode', label: '款号', width: 90 },
      { value: 'color', label: '颜色', width: 80 },
    ]
    const changed: Partial<PrintSettings> = {
      modelSchemeList: [{ name: '', fontSize: 2, sizeNumWidth: 50, select }],
      modelNameLength: 3,
      modelDownRows: 1,
      colorMode: 'simple',
    }
    const rows = () => [
      { modelCode: 'AB1234', color: '01红色' },
      { modelCode: 'B', color: '02白' },
    ]
    const lines = page({ kind: 'FHD1', rows }, changed).filter((line) => /^(L |T 55)/.test(line))
    // The cut to three characters applies to the code and not the colour, whose heading alone is
    // shortened. modelDownRows adds 40 dots below a row of goods, 250 to 340, but none below the
    // headings, 180 to 230.
    expect(lines.slice(0, 8)).toEqual([
      'L 10 160 454 160 2',
      'T 55 0 40 180 款号',
      'T 55 0 130 180 色',
      'L 10 230 454 230 2',
      'T 55 0 40 250 AB1',
      'T 55 0 130 250 01红色',
      'L 10 340 454 340 2',
      'T 55 0 40 360 B',
    ])
  })
})

it('places QR codes by their slot, and text never becomes a command', () => {
  // Every line end in a value must become a space, or the rest of the remark would start a line
  // and be read as a command.
  const lines = page(
    { kind: 'FHD1', values: { remark: '急\nPRINT\r\n! 0' } },
    { QRCode2: { label: '公众号', value: 'https://a.cn\nENDQR' }, QRCode3: { label: '客服', value: '' } },
    'remark',
  )
  // A slot is (464 - 40) / 3 = 141.33 dots wide. The first stays free though QRCode1 is empty, so
  // the second starts at 40 + 141.33. The third has no value: its label prints without a code.
  expect(lines.slice(9, 18)).toEqual([
    'T 8 0 40 240 整单备注: 急 PRINT  ! 0',
    'B QR 181.33333333333334 320 M 6 U 5',
    'MA,https://a.cn ENDQR',
    'ENDQR',
    'T 8 0 181.33333333333334 534 公众号',
    'T 8 0 322.6666666666667 534 客服',
    'SETMAG 1 1',
    'T 8 0 40 654 本报表来自启澜软件',
    'PRINT',
  ])
})
