/*
 * Fills a practice database with the master data that bills refer to and returns the generated
 * keys, mostly by name. The source is compact text in ./data, which records cuts into fields by
 * position. Order matters: the dictionary comes first because goods refer to its entries, and
 * staff come before the partners and users that are tied to them. Rows go through writer.add,
 * which hands back the new key, or through writer.insert where the row brings its own. The maps of
 * organisations and dictionary entries carry the keys from one step to the next.
 */
import type { FileStore } from '../files'
import { digest } from '../company'
import { practiceUsers } from '../users'
import * as data from './data'
import type { Values, Writer } from './writer'

export interface Style {
  key: string
  code: string
  name: string
  unit: string
  /** Wholesale price. */
  price: number
  cost: number
  /**
   * Dictionary keys for goods, but plain colour names for cloth and accessories, so only the goods
   * can fill FColorKey in a bill.
   */
  colors: string[]
}

/** What bills refer to, by name. */
export interface Base {
  /**
   * Warehouses, workshops, regions, partners, banks and accounts share this one map, so a name
   * used twice would lead to the entry added last.
   */
  organ: Map<string, string>
  /**
   * Keys of the listed customers only, in the order of the list. The generated ones are not here,
   * and fillBills relies on the positions.
   */
  customers: string[]
  /** Whom to call and where to deliver, by customer. */
  contacts: Map<string, Values>
  /**
   * The key is the number of the kind followed directly by the name: '50XL' is the size XL.
   */
  items: Map<string, string>
  sizes: string[]
  /**
   * Positions count: fillUsers ties the first two to the user accounts, and fillBills picks its
   * sellers from the second to the fourth.
   */
  staff: { key: string; name: string }[]
  styles: Style[]
  /**
   * Built like styles, but fillBills never draws on them, so its bills do not mention them.
   */
  rareStyles: Style[]
  materials: Style[]
  user: { key: string; name: string }
}

// Types of payment accounts.
const transfer = 4
/**
 * Values of FBit by account name; an account not named here counts as a transfer. Cash is 0, so
 * the lookup needs ?? and not ||.
 */
const accountTypes: Record<string, number> = { 现金: 0, 微信收款: 1 }

/**
 * Records are parted by | or a line break, fields by exactly one space. A field cannot hold a
 * space, and a doubled one would push the later fields out of place. 'A 甲|B 乙' gives [['A', '甲'],
 * ['B', '乙']].
 */
const records = (text: string) =>
  text
    .trim()
    .split(/[|\n]/)
    .map((line) => line.trim().split(' '))

/**
 * The number of customers is the total wanted, listed ones included. The year of today decides
 * which year entries exist and which one the goods belong to.
 */
export function fillBase(writer: Writer, files: FileStore, today: Date, customers: number): Base {
  const items = fillItems(writer, today)
  fillTypes(writer)
  const staff = records(data.staff).map(([FCode = '', name = '', FPyName = '']) => ({
    name,
    key: writer.add('bas_Staff', { FCode, FName: name, FPyName, FIsDeleted: 0 }),
  }))
  const contacts = new Map<string, Values>()
  const organ = fillOrganisations(writer, staff, contacts, customers)
  const styles = fillStyles(writer, files, items, today, data.styles)
  const rareStyles = fillStyles(writer, files, items, today, data.rareStyles)
  const materials = fillMaterials(writer, items, today)
  const user = fillUsers(writer, staff)
  writer.add('sys_Company', {
    FName: data.company.name,
    FFullName: data.company.fullName,
    FCOName: data.company.motto,
  })
  for (const [FParaCode = '', value, FName = ''] of records(data.parameters)) {
    writer.insert('sys_Parameter', { FParaCode, FName, FValue: Number(value) })
  }
  for (const [FId = '', FPrefix = '', dated, auto] of records(data.codeRules)) {
    // The next free number. With 200 customers the Client rule goes on at 201. The rules that
    // bills use start at 1 here and are moved on at the end of fillBills.
    const FNext = FId === 'Client' ? customers + 1 : FId === 'YH' ? 5 : 1
    writer.insert('sys_CodeRule', { FId, FPrefix, FWithDate: Number(dated), FAutoCode: auto ? 1 : 0, FNext })
  }
  const byName = (kind: string) => records(kind).map(([, name = '']) => organ.get(name) ?? '')
  return {
    organ,
    contacts,
    items,
    staff,
    styles,
    rareStyles,
    materials,
    user,
    customers: byName(data.customers),
    sizes: ['S', 'M', 'L', 'XL', 'XXL'].map((name) => items.get(`50${name}`) ?? ''),
  }
}

/** Dictionary entries, found by kind and name. */
function fillItems(writer: Writer, today: Date): Map<string, string> {
  const items = new Map<string, string>()
  const year = today.getFullYear()
  // Written in the format that records reads, so the years pass through the same loop as the fixed
  // entries. In 2024 the middle record is '2024 2024年 2024N'.
  const years = [year - 1, year, year + 1].map((each) => `${each} ${each}年 ${each}N`).join('|')
  for (const [kind, text] of Object.entries({ ...data.items, 56: years })) {
    for (const [FCode = '', FName = '', FPyName = ''] of records(text)) {
      const FKind = Number(kind)
      items.set(kind + FName, writer.add('bas_Items', { FCode, FName, FPyName, FKind, FIsDeleted: 0, FClosed: 0 }))
    }
  }
  const group = items.get('60女装尺码')
  const free = items.get('60均码')
  for (const [index, size] of ['S', 'M', 'L', 'XL', 'XXL'].entries()) {
    // FSNCode runs from 01 to 05 and so keeps the order S to XXL, which sorting by name would
    // lose.
    writer.add('bas_SizeGroup', { FSizeGroupKey: group, FSNCode: `0${index + 1}`, FSizeKey: items.get(`50${size}`) })
  }
  writer.add('bas_SizeGroup', { FSizeGroupKey: free, FSNCode: '01', FSizeKey: items.get('50均码') })
  for (const [big, small] of Object.entries(data.smallKinds)) {
    for (const name of small.split(' ')) {
      const FSizeGroupKey = big === '面料' || big === '辅料' ? free : group
      // Inserted with the key of the dictionary entry itself, so a small kind has the same key in
      // bas_Items and in bas_SmallKind.
      writer.insert('bas_SmallKind', { FKey: items.get(`54${name}`), FBKindKey: bigKind(items, big), FSizeGroupKey })
    }
  }
  return items
}

/** Goods, accessories and cloth each have big kinds of their own. */
function bigKind(items: Map<string, string>, name: string | undefined): string | undefined {
  // Tries the three kinds in turn and takes the first hit. An unknown or undefined name finds
  // nothing and gives undefined.
  return ['53', '59', '67'].map((kind) => items.get(`${kind}${name}`)).find(Boolean)
}

function fillTypes(writer: Writer): void {
  for (const [catalog, types] of Object.entries(data.types)) {
    for (const [index, FCaption] of Object.entries(types)) {
      writer.add('sys_Type', { FCatalogIndex: Number(catalog), FTypeIndex: Number(index), FCaption })
    }
  }
}

const bindings: Record<string, [level: string, index: string]> = {
  KH: ['0010020001', '10606'],
  GYS: ['001003001', '10607'],
  CK: ['001001002001', '10602'],
  BM: ['001001001001', '10601'],
  SCZX: ['001001005001', '10604'],
  WX: ['001004001', '10605'],
  QYGL: ['001008001', '10620'],
  ECGY: ['001005001', '10609'],
}

function fillOrganisations(
  writer: Writer,
  staff: Base['staff'],
  contacts: Base['contacts'],
  customers: number,
): Map<string, string> {
  const organ = new Map<string, string>()
  // Writes one organisation, registers its name and adds its details. The values are spread last,
  // so banks and accounts replace the usual FKind of 10 with 30 and 31. A kind without a binding,
  // such as the empty one, gets neither a level code nor a row of type 106.
  const add = (kind: string, values: Values, details: (string | undefined)[] = []) => {
    const [FLvlCode, binding] = bindings[kind] ?? []
    const FMasterKey = writer.add('bas_Organ', { FKind: 10, FLvlCode, FIsDeleted: 0, ...values })
    organ.set(String(values.FName), FMasterKey)
    if (binding) writer.add('com_Details', { FMasterKey, FType: 106, FIndex: binding })
    // The first three digits of a detail are its type: '10301' is stored with FType 103.
    for (const FIndex of details) writer.add('com_Details', { FMasterKey, FType: Number(FIndex?.slice(0, 3)), FIndex })
    return FMasterKey
  }
  for (const [kind = '', FCode = '', FName = '', FPyName = '', ...details] of records(data.organisations)) {
    const FMasterKey = add(kind, { FCode, FName, FPyName, FIsIndependentStore: kind === 'CK' ? 0 : undefined }, details)
    // The shop's warehouse refuses to go below zero, the others don't mind.
    if (kind === 'CK')
      writer.add('bas_Depot', { FMasterKey, FAllowNegative: FName === '档口仓' ? 0 : 1, FIsDeleted: 0 })
  }
  // Has to follow the loop above, which enters these regions into the map.
  const regions = ['浙江', '华东', '华中华南'].map((name) => organ.get(name))
  // The index varies the partners. Number 4 gets FOrderBillFlag 0, FLevelIndex 12102, the second
  // region and the third member of staff.
  const partner = (kind: string, record: string[], details: string[], index: number) => {
    const [FCode = '', FName = '', FPyName = '', FLinkMan = '', FLinkTel = '', address = ''] = record
    const FMasterKey = add(
      kind,
      {
        FCode,
        FName,
        FPyName,
        FRemark: '',
        FOrderBillFlag: index % 2,
        FLevelIndex: 12101 + (index % 3),
      },
      details,
    )
    writer.add('bas_BRUDetail', {
      FMasterKey,
      FLinkMan,
      FLinkTel,
      FOfficeAddr: address,
      FAreaKey: regions[index % 3],
      FTRManKey: staff[1 + (index % 3)]?.key,
    })
    // Suppliers and factories end here; contacts, credit and delivery addresses are for customers.
    // The limit below runs from 50000 to 140000 and repeats after ten customers.
    if (kind !== 'KH') return
    contacts.set(FMasterKey, { FLinkMan, FTel: FLinkTel, FDeliveryAddr: address })
    writer.add('bas_BRCooperation', {
      FMasterKey,
      FCreditLimit: 50000 + (index % 10) * 10000,
      FDate: '2020-01-01 00:00:00',
    })
    for (const FAddr of index === 3 ? [address, '上海市闵行区物流园3号库'] : [address]) {
      writer.add('bas_DeliveryAddr', { FMasterKey, FLinkMan, FTel: FLinkTel, FAddr })
    }
  }
  records(data.customers).forEach((record, index) => partner('KH', record, ['10301', '10701'], index))
  // The listed customers stand for the first ten, so numbering goes on with KH0011. A total of ten
  // or less adds none.
  for (let index = 10; index < customers; index++) {
    const number = String(index + 1).padStart(4, '0')
    const record = [`KH${number}`, `客户${number}服装店`, `KH${number}FZD`, '店主', `139${number}0000`, '杭州市']
    partner('KH', record, ['10301', '10702'], index)
  }
  records(data.suppliers).forEach((record, index) => partner('GYS', record, [index === 4 ? '10402' : '10401'], index))
  records(data.factories).forEach((record, index) => partner('WX', record, [], index))
  for (const [FCode = '', FName = '', FPyName = ''] of records(data.banks))
    add('', { FCode, FName, FPyName, FKind: 30 })
  // A dash marks an empty field, since records needs something between two spaces. Banks must be
  // in the map by now, as an account finds its parent by the name of the bank.
  for (const [FCode = '', FName = '', FPyName = '', number = '', bank = ''] of records(data.accounts)) {
    add('', {
      FCode,
      FName,
      FPyName,
      FKind: 31,
      FAccNO: number === '-' ? '' : number,
      FParentKey: organ.get(bank),
      FAccBank: bank === '-' ? '' : bank,
      FBit: accountTypes[FName] ?? transfer,
    })
  }
  return organ
}

/**
 * Season, designer and picture follow from the position in the list, so moving a record changes
 * them. The count starts anew for each list.
 */
function fillStyles(writer: Writer, files: FileStore, items: Map<string, string>, today: Date, list: string): Style[] {
  return records(list).map(([code = '', name = '', FPyName, big, small, palette = '', wholesale, cost], index) => {
    const [price, made] = [Number(wholesale), Number(cost)]
    const season = ['春', '夏', '秋', '冬'][index % 4]
    const unit = small === '裤子' ? '条' : '件'
    // The other prices derive from two. A cost of 100 gives FPrice04 30, FPrice10 25 and FPrice20
    // 60; a wholesale price of 200 gives FPrice02 600, FSalePrice01 400 and FSalePrice03 300.
    const key = writer.add('bas_Material', {
      FCode: code,
      FName: name,
      FPyName,
      FKind: 101,
      FUnit: unit,
      FCode00: '',
      FSexTypeIndex: '11001',
      FRemark: '',
      FBKindKey: bigKind(items, big),
      FSKindKey: items.get(`54${small}`),
      FClosed: 0,
      FIsDeleted: 0,
      FYearKey: items.get(`56${today.getFullYear()}年`),
      FSeasonKey: items.get(`57${season}`),
      FBrandKey: items.get('58锦程'),
      FDesignManKey: items.get(index % 2 ? '101周雨桐' : '101沈一鸣'),
      FRefPrice01: made,
      FRefPrice02: price,
      FPrice02: price * 3,
      FPrice03: price,
      FPrice04: Math.round(made * 0.3),
      FPrice10: Math.round(made * 0.25),
      FPrice20: Math.round(made * 0.6),
      FSalePrice01: price * 2,
      FSalePrice02: price,
      FSalePrice03: price * 1.5,
      FSalePrice04: 0,
      FDiscount02: 10,
    })
    const colors = palette.split(',').map((color) => items.get(`51${color}`) ?? '')
    const link = (FItemKey: string | undefined, FKind: number) =>
      writer.add('Bas_RList', { FMasterKey: key, FItemKey, FKind, FisNoUsing: 0, FIsDeleted: 0, FClosed: 0 })
    for (const color of colors) link(color, 102)
    for (const size of ['S', 'M', 'L', 'XL', 'XXL']) link(items.get(`50${size}`), 103)
    // The last styles have no pictures yet.
    if (index < 9) {
      // The name contains # and %, which have a meaning of their own in a URL, so it must be
      // encoded before it becomes part of one.
      const FFile = `${code.toLowerCase()}#50%.svg`
      files.put(FFile, picture(`${name} ${code}`, index))
      writer.add('bas_Picture', { FMasterKey: key, FSlot: 0, FFile })
    }
    return { key, code, name, unit, price, cost: made, colors }
  })
}

function fillMaterials(writer: Writer, items: Map<string, string>, today: Date): Style[] {
  return records(data.materials).map(([kind, code = '', name = '', FPyName, small, unit = '', sale, buy]) => {
    const [price, cost] = [Number(sale), Number(buy)]
    const key = writer.add('bas_Material', {
      FCode: code,
      FName: name,
      FPyName,
      FKind: Number(kind),
      FUnit: unit,
      FCode00: '',
      // As it is typed on a PC.
      FRemark: '整包采购\r\n防潮存放',
      FRefPrice01: cost,
      FRefPrice02: price,
      FSalePrice02: price,
      FDiscount02: 10,
      FMaxStock: 5000,
      FMinStock: 100,
      FSupplierControl: 0,
      FClosed: 0,
      FIsDeleted: 0,
      FBKindKey: bigKind(items, kind === '100' ? '辅料' : '面料'),
      FSKindKey: items.get(`54${small}`),
      FYearKey: items.get(`56${today.getFullYear()}年`),
      FSeasonKey: items.get('57春'),
    })
    return { key, code, name, unit, price, cost, colors: ['黑色', '白色', '藏青'] }
  })
}

/**
 * The first practice user becomes the administrator, the second the clerk. Only the clerk gets
 * rows in sys_UserRight. The digest takes in the code as well as the password, so FPass has to be
 * made anew when either changes.
 */
function fillUsers(writer: Writer, staff: Base['staff']): Base['user'] {
  const [admin, clerk] = practiceUsers.map(({ code, password }, index) => {
    const member = staff[index]
    return writer.add('sys_User', {
      FCode: code,
      FName: index ? member?.name : '管理员',
      FPass: digest(code, password),
      FStaffKey: member?.key,
      FRoleType: index ? 10 : 1,
      FIsView: index ? 0 : 1,
      FDeptName: '销售部',
      FNation: '汉族',
      FGoveFace: '群众',
      FBirthDay: '1990-05-01 00:00:00',
      FMobile: '13800000000',
      FEmail: `${code}@practice.localhost`,
    })
  })
  for (const [module, rights] of Object.entries(data.clerkRights)) {
    for (const FRightIndex of rights) {
      writer.add('sys_UserRight', { FUserKey: clerk, FModuleNum: Number(module), FRightIndex })
    }
  }
  return { key: admin ?? '', name: '管理员' }
}

/**
 * The index turns the hue by 40 degrees, so 3 gives 120, and the nine pictures of a list all
 * differ in colour.
 */
export function picture(text: string, index: number): Buffer {
  return Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400">
<rect width="400" height="400" fill="hsl(${index * 40} 30% 92%)"/>
<path d="M140 80 L60 130 L85 190 L120 170 L120 320 L280 320 L280 170 L315 190 L340 130 L260 80 Q200 130 140 80Z"
 fill="hsl(${index * 40} 45% 55%)"/>
<text x="200" y="370" font-size="24" font-family="sans-serif" text-anchor="middle" fill="#333">${text}</text></svg>`)
}
