/*
 * Runs whole editors against a practice company that answers for the mocked `send`, and judges
 * them by what they sent, what the dialogs said and what a reopened record shows. `open` gives a
 * form that is worked by its labels. `company.habits` changes how the server writes its replies,
 * and `company.fate` decides what becomes of a request. A typical test stores or changes
 * something, bends one of these two, saves, and then reads `outline`, `written` or `logged`, which
 * look at the last save alone.
 */
import { describe, expect, test, vi } from 'vitest'
import { h, render } from 'vue'
import { getUUID, type ChangeSet, type QueryEnvelope } from '@/api/comm'
import { alert, ask, toast } from '@/components/dialogs'
import { chooseOne } from '@/components/sheets'
import addBank from '@/pages-devovi/base/add_bank'
import addAccount from '@/pages-devovi/base/add_bank_acc'
import addOrgan from '@/pages-devovi/base/add_base_btype'
import addItem from '@/pages-devovi/base/add_base_items'
import addCustomer from '@/pages-devovi/base/add_customer'
import addGoods from '@/pages-devovi/base/add_goods_information'
import addMaterial from '@/pages-devovi/base/add_material_information'
import { addAddress, changeAddress, type Address } from '@/pages-devovi/base/records/addresses'
import { openSizeGroups } from '@/pages-devovi/base/records/sizeGroups'
import { send } from '@/platform/http'
import { globalData } from '@/store/login'
import type { Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import * as ways from '../../practice-server/habits'
import { answerDialogs, companyForEach, type Company } from '../../tests/company'
import type { EditorRoute } from './editorScreen'
import { choose, day, type ChoiceField } from './fields/choices'
import { setPicture, type PictureField } from './fields/pictures'
import TickList from './fields/TickList.vue'
import { setTicks, type TickField } from './fields/ticks'
import { fieldsOf, setValue, valueOf } from './form'
import { openForm } from './life'
import type { Field } from './types'

// Vitest moves these mocks above the imports, so the editors get them too. `send` and `chooseOne`
// are bare stubs that need an implementation before they answer, while `spy: true` keeps the real
// dialogs module and records its calls.
vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/components/sheets', () => ({ chooseOne: vi.fn() }))
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(false)

let company: Company
companyForEach((opened) => {
  company = opened
  // Some tests overwrite the edition before they open a form. Setting it together with the company
  // keeps their choice out of the tests that follow.
  globalData.SysVer.FVerId = '2262'
})

/** An open editor, worked by the labels that the user reads. */
async function open(screen: EditorRoute, kind = '', key = '') {
  // The assertions silence the types alone. `openForm` gives undefined for a record that the
  // server lacks, and then `form` in the result is undefined. The helpers below read `form` when
  // they are called, not before, so `open` itself still succeeds.
  const form = (await openForm(screen.editorOf(kind)!, key, new AbortController().signal))!
  const field = <One extends Field>(label: string) => fieldsOf(form.declared).find((one) => one.label === label) as One
  // Leaves out ticks placed `left` or `unseen`, which the user can't see. Those may still be
  // stored, so an empty `ticked` doesn't prove that the record has none.
  const shown = (label: string) => valueOf(form, field<TickField>(label)).filter(({ place }) => place === 'shown')
  return {
    form,
    field,
    shown,
    value: (label: string) => valueOf(form, field(label)),
    ticked: (label: string) => shown(label).flatMap(({ ticked, name }) => (ticked ? name : [])),
    type(values: Record<string, unknown>) {
      for (const [label, value] of Object.entries(values)) setValue(form, field(label), value)
    },
    async choose(names: Record<string, string>) {
      for (const [label, name] of Object.entries(names)) {
        // Queues the answer to one call of `chooseOne`: the position of the name in the list on
        // offer, or -1 if it isn't there. Choices are made one after another in the order of the
        // object's keys, because an earlier one can change what the next one offers.
        vi.mocked(chooseOne).mockImplementationOnce(async (names) => names.indexOf(name))
        await choose(form, field<ChoiceField>(label))
      }
    },
    tap(label: string, ...names: string[]) {
      // `setTicks` finds its ticks by identity, so they have to come from the field's present
      // value. The loop may still use one list for several names: each call replaces the tick that
      // it changes and leaves the other objects as they are.
      for (const tick of shown(label).filter(({ name }) => names.includes(name))) {
        setTicks(form, field<TickField>(label), [tick], !tick.ticked)
      }
    },
    // Finds a button by its label whatever its `when` says, so a test can also press one that the
    // screen wouldn't show. A label that the page lacks makes it throw.
    press: async (label: string) => void (await form.page.buttons.find((one) => one.label === label)!.run(form)),
  }
}
type Opened = Awaited<ReturnType<typeof open>>

const keyIn = async (file: string, name: string, params = {}) =>
  String((await company.rows(file, params)).find(({ FName }) => FName === name)!.FKey)

const lastSets = () => company.saves().at(-1)!.body.list as ChangeSet[]

/** The last save in short: each table with what is done to its rows. */
const outline = () =>
  lastSets().map(({ __updateTable, list }) => `${__updateTable} ${list.map((row) => row.__type[0]).join('')}`)

/**
 * Reduces each row to what is newly written: `{ FKind: { newValue: '101' } }` becomes `{ FKind:
 * '101' }`. A column that the save left out reads as undefined in the result. The row's key and
 * its type are dropped, so a test that needs them goes to `lastSets`.
 */
const written = (table: string): Row[] =>
  lastSets()
    .filter(({ __updateTable }) => __updateTable === table)
    .flatMap(({ list }) => list)
    .map(({ FKey: _key, __type, ...row }) =>
      Object.fromEntries(Object.entries(row).map(([name, holder]) => [name, (holder as Row).newValue])),
    )

const logged = () => written('sys_Logger').map(({ FType, FMsg }) => `${FType} ${FMsg}`)

/**
 * Gives the parameters of each run of a file, matched by the beginning of its name, so the ending
 * can be left out but capitals count. Unlike `written`, it also sees what was asked while a form
 * was opening.
 */
const runsOf = (file: string) =>
  company.sent
    .flatMap(({ body }) => (body as QueryEnvelope).list ?? [])
    .flatMap(({ sql }) => (sql?.file.startsWith(file) ? [sql.rep_params!] : []))

const isUpdate = (route: string) => route.includes('db_update')

/** The update meets its fate, and then the network is gone. */
function breakAtUpdate(fate: 'lost' | 'unanswered' | 'twice'): void {
  // The first update puts a second function in place of this one, which loses whatever comes next.
  // The save therefore can't read afterwards whether its update arrived. Requests before the
  // update, such as the check for duplicates, are still answered.
  company.fate = (route) => {
    if (!isUpdate(route)) return 'answered'
    company.fate = () => 'lost'
    return fate
  }
}
const mendNetwork = () => (company.fate = () => 'answered')

async function newStyle(): Promise<Opened> {
  const style = await open(addGoods)
  // The apostrophe has to survive its way into SQL. The price of 12.345 is sent as 12.35, because
  // a save rounds a typed price to two decimals.
  style.type({ 货号: "N'1", 货名: '新款', 批发价: '12.345' })
  await style.choose({ 单位: '件', 大类: '下装', 年份: `${new Date().getFullYear()}年`, 季节: '春' })
  style.tap('颜色', '黑色', '白色')
  style.tap('尺码', 'S', 'M')
  return style
}

async function newStore(): Promise<Opened> {
  const store = await open(addOrgan, 'CK')
  store.type({ 编号: 'CK09', 名称: '新仓' })
  store.tap('仓库类型', '成品仓')
  store.tap('仓库品级', '正品', '次品')
  store.tap('仓库性质', '门店')
  return store
}

const addressesOf = (customer: Opened) => {
  const field = customer.field<Field<readonly Address[]>>('送货地址')
  // Looks up the key at once and makes the change later, like a dialog that stays open while the
  // list behind it is read again. The position may be another by then, so the change goes by the
  // key.
  const openAt = (at: number) => {
    const { key } = valueOf(customer.form, field)[at]!
    return (change: Partial<Address>) => changeAddress(customer.form, field, key, change)
  }
  return {
    add: () => addAddress(customer.form, field),
    openAt,
    change: (at: number, change: Partial<Address>) => openAt(at)(change),
  }
}

async function newCustomer(): Promise<Opened> {
  const customer = await open(addCustomer)
  customer.type({ 客户名称: " O'Neil ", 信用额度: '800.5' })
  addressesOf(customer).change(0, { phone: '139' })
  return customer
}

/**
 * Each row names a screen, its kind, the list that finds a stored record, the name of that record,
 * and the sets that saving it unchanged must send, in their order. Each letter is one row:
 * `Bas_RList uuuuuuuu` is a single set with eight updates. The set of the log is not included,
 * since the test adds it.
 */
const kinds: [EditorRoute, string, list: string, name: string, sets: string[]][] = [
  [addItem, '51', 'Color.sql', '黑色', ['bas_Items u']],
  [addBank, '', 'BankList.sql', '中国银行', ['bas_Organ u']],
  [addAccount, '', 'AccBankList.sql', '中行对公', ['bas_Organ u']],
  [
    addOrgan,
    'CK',
    'Store.sql',
    '档口仓',
    ['bas_Organ u', 'bas_Depot u', 'com_Details u', 'com_Details u', 'com_Details u'],
  ],
  [
    addCustomer,
    '',
    'Customer.sql',
    '杭州丽人服饰',
    'bas_Organ bas_BRUDetail com_Details com_Details bas_BRCooperation bas_RLegalPerson bas_BRLicence bas_DeliveryAddr'
      .split(' ')
      .map((table) => `${table} u`),
  ],
  [addGoods, '', 'Material2.sql', '连帽卫衣', ['bas_Material u', 'Bas_RList uuuuuuuu']],
  [addMaterial, '', 'Material.sql', '四眼树脂扣', ['bas_Material u']],
]

describe('a stored record', () => {
  const lacking = [
    'FRemark FCode00 FSexTypeCaption FBrandKey FClosed FSalePrice02 FPicPath1 FAccBank FIsIndependentStore FAllowNegative',
    'FLinkTel FCreditLimit FDate FRpName FLicencePicPath FTel FAddr',
  ].flatMap((names) => names.split(' '))
  // These habits change how stored values come back, not what they mean, so none of them may pass
  // for a change by the user or by another phone. A lacking column reads as undefined and stays
  // out of the form's values, and a save must not put a blank over what the server has there.
  const servers = {
    'as it is': [],
    'that spells otherwise': [
      ways.smallLetters,
      ways.bareKeys,
      ways.fourDecimals,
      ways.flagsAs('True', 'False'),
      ways.padded({ FIndex: 9, FBit: 4, FType: 5 }),
    ],
    'that lacks columns': [ways.lackingColumns(...lacking)],
  }
  const cases = Object.entries(servers).flatMap(([server, habits]) =>
    kinds.map((kind) => [server, habits, ...kind] as const),
  )
  test.each(cases)(
    'saved twice on a server %s reads as before (%#)',
    async (_, habits, screen, kind, list, name, sets) => {
      const key = await keyIn(list, name)
      const valuesNow = async () => [...(await open(screen, kind, key)).form.values.values()]
      // Read without habits, like the values at the end. The habits are in force just while the
      // record is opened and saved, so a column that a save has damaged shows up as a difference.
      const before = await valuesNow()
      company.habits.push(...habits)
      // Opened by a key in small letters, which must count as the same key. The second save builds
      // on what the first one has learned, so a form that learned something wrong would send other
      // rows or log a named change.
      const record = await open(screen, kind, key.toLowerCase())
      for (const _time of [1, 2]) {
        // Set by hand because the short pages have no button 修改, while the guarded ones open
        // read-only.
        record.form.editing = true
        await record.press('保存')
        expect(outline()).toEqual([...sets, 'sys_Logger i'])
        expect(logged()).toEqual(['修改 '])
      }
      expect(company.saves()).toHaveLength(2)
      company.habits.length = 0
      expect(await valuesNow()).toEqual(before)
      expect(alert).not.toHaveBeenCalled()
    },
  )

  const offered = [
    'DepartMent.sql Area.sql Staffs.sql GetTypeList.Sql GetOrganQualityList.sql BankList.sql GetBaseInfoSnType.sql',
    'GetOrganSnType.sql GetBaseCommAttributeList.Sql GetRawBaseCommAttributeList.Sql GetSizeListOfSmallKind.Sql',
  ].flatMap((names) => names.split(' '))
  test.each(kinds)(
    'opens without the lists that a server lacks, and stays whole (%#)',
    async (screen, kind, list, name) => {
      const key = await keyIn(list, name)
      const storedNow = async () => {
        const { form } = await open(screen, kind, key)
        return fieldsOf(form.declared).map((field) => field.plain(valueOf(form, field)))
      }
      const before = await storedNow()
      // These files merely offer names to choose from. Without them the form still opens and
      // saves, and what the record holds in those fields must not be lost, although its names
      // can't be looked up.
      company.habits.push(ways.lackingFiles(...offered))
      const record = await open(screen, kind, key)
      for (const _time of [1, 2]) {
        record.form.editing = true
        await record.press('保存')
      }
      expect(company.saves()).toHaveLength(2)
      const told = vi.mocked(alert).mock.calls.map(([text]) => text)
      expect(told).not.toEqual([])
      // Equal only if no text was told twice and each one starts with these words, since the right
      // side drops repeats and other texts. The line before keeps this from passing with no
      // message at all.
      expect(told).toEqual([...new Set(told)].filter((text) => text.startsWith('服务器没有文件')))
      company.habits.length = 0
      expect(await storedNow()).toEqual(before)
    },
  )

  test('gives no form when it is missing, or when a part of it fails to arrive', async () => {
    // `constructor` is a name that plain objects inherit, so a lookup that doesn't check for own
    // entries would find something. The key on the next line has to reach the server as text: read
    // as SQL, its `or 1=1` would match other records.
    expect(addItem.editorOf('constructor')).toBeUndefined()
    expect((await open(addCustomer, '', "x' or 1=1")).form).toBeUndefined()
    const key = await keyIn('Material2.sql', '连帽卫衣')
    // A file that the server lacks is tolerated for this list, as the test above shows, but a lost
    // request is not: opening a style without its sizes could cost it some at the next save. The
    // ticks already stored in a style are needed in either case, so without
    // `GetSelAndUseColorSize` the form doesn't open at all.
    company.fate = (_, body) => (JSON.stringify(body).includes('GetSizeListOfSmallKind') ? 'lost' : 'answered')
    await expect(open(addGoods, '', key)).rejects.toBeDefined()
    mendNetwork()
    company.habits.push(ways.lackingFiles('GetSelAndUseColorSize.Sql'))
    await expect(open(addGoods, '', key)).rejects.toBeDefined()
  })

  test('logs what has changed since its last save', async () => {
    const store = await open(addOrgan, 'CK', await keyIn('Store.sql', '档口仓'))
    store.type({ 名称: '门店仓', 负库存: true })
    await store.press('保存')
    const text = '【仓库】 编号: CK02  名称: 档口仓 -> 门店仓  负库存: 不支持 -> 支持;'
    expect(logged()).toEqual([`名称修改 ${text}`, `负库存修改 ${text}`])

    const style = await newStyle()
    await style.press('保存')
    await style.press('修改')
    // Neither text is a number, so the check stops the save and the stored values remain those of
    // the first one. That is why the log below still starts from N'1 and from 12.35.
    for (const typed of ['1.2.3', '.']) {
      style.type({ 货号: 'N2', 参考进价: '3.456', 批发价: typed })
      await style.press('保存')
      expect(alert).toHaveBeenLastCalledWith('请输入正确的批发价', { confirm: '好的' })
      vi.mocked(alert).mockClear()
    }
    style.type({ 批发价: '' })
    await style.press('保存')
    const head = "【货品】编号: N'1 -> N2  名称: 新款;"
    // The log gives 参考进价 as typed, while the row gets it rounded: 3.456 here and 3.46 below. The
    // emptied 批发价 is accepted and counts as 0.
    expect(logged()).toEqual([`编号修改 ${head}`, `价格变动 ${head}\n【参考进价】0 -> 3.456;\n【批发价】12.35 -> 0;`])
    expect(written('bas_Material')).toMatchObject([
      { FRefPrice01: '3.46', FSalePrice02: '0', FClosed: 0, FKind: '101' },
    ])
  })
})

test.each<[EditorRoute, string, list: string, name: string, Record<string, boolean>]>([
  [addOrgan, 'CK', 'Store.sql', '档口仓', { 独立门店: true, 负库存: true }],
  [addCustomer, '', 'Customer.sql', '杭州丽人服饰', { 订单客户: true }],
  [addMaterial, '', 'Material.sql', '四眼树脂扣', { 供应商核算: true, 状态: false }],
])(
  'switches stay as they are on a server that writes flags as "True" (%#)',
  async (screen, kind, list, name, flags) => {
    const key = await keyIn(list, name)
    const saved = async (change = {}) => {
      const record = await open(screen, kind, key)
      record.form.editing = true
      record.type(change)
      await record.press('保存')
    }
    // The first save sets the switches on a plain server. The second opens the record while its
    // flags arrive as texts and saves it untouched. A text that was misread would then have been
    // written back, and the last opening would show it.
    await saved(flags)
    company.habits.push(ways.flagsAs('True', 'False'))
    await saved()
    company.habits.length = 0
    const { value } = await open(screen, kind, key)
    expect(Object.fromEntries(Object.keys(flags).map((label) => [label, value(label)]))).toEqual(flags)
  },
)

test('a price finer than can be typed outlives saves, goes into a copy, and isn’t saved over', async () => {
  const key = await keyIn('Material.sql', '四眼树脂扣')
  const change = (FKey: string, newValue: number) =>
    company.update({
      __updateTable: 'bas_Material',
      __keyFields: 'FKey',
      list: [{ FKey: { value: FKey }, FRefPrice01: { newValue }, __type: 'update' }],
    })
  await change(key, 0.035)
  const button = await open(addMaterial, '', key)
  const saved = async (values = {}) => {
    if (!button.form.editing) await button.press('修改')
    button.type(values)
    await button.press('保存')
    return [written('bas_Material')[0]!.FRefPrice01, button.value('参考进价')]
  }
  // An untouched price keeps its three decimals and isn't sent at all, hence undefined. Rounding
  // it as if it were typed would turn 0.035 into 0.04 by a mere change of the remark.
  for (const 备注 of ['急', '不急']) expect(await saved({ 备注 })).toEqual([undefined, '0.035'])
  await button.press('复制新增')
  // The copy is a new row, so its price has to be sent, and it goes out unrounded because it still
  // equals what was read from the source. The same 0.035 typed by hand, two lines on, is rounded
  // to 0.04.
  expect(await saved()).toEqual(['0.035', '0.035'])
  expect(await saved({ 参考进价: '0.125' })).toEqual(['0.13', '0.13'])
  expect(await saved({ 参考进价: '0.035' })).toEqual(['0.04', '0.04'])
  // The form now holds 0.04, and the other change makes it 0.044. Both are 0.04 at two decimals,
  // so the difference is seen only because the comparison keeps four.
  await change(button.form.record.key, 0.044)
  await saved()
  expect(alert).toHaveBeenLastCalledWith('当前资料已被其他人修改，请重新打开', { title: '保存失败' })
})

describe('a new record', () => {
  test('keeps its made code through a duplicate, is sent once, and makes way for the next', async () => {
    const item = await open(addItem, '72')
    item.type({ 名称: '  ' })
    await item.press('保存')
    expect(toast).toHaveBeenLastCalledWith('请输入名称')
    item.type({ 名称: '单件袋装' })
    await item.press('保存')
    expect(alert).toHaveBeenLastCalledWith('编号或名称已存在', { title: '保存失败' })
    item.type({ 名称: "5'盒" })
    // Two taps in a row start two saves before either has ended. One of them must do nothing, or
    // the record would be stored twice.
    await Promise.all([item.press('保存'), item.press('保存')])
    expect(company.saves()).toHaveLength(1)
    expect(outline()).toEqual(['bas_Items i'])
    expect(item.form.notice?.text).toBe("5'盒（BZ0001）已经保存成功, 您可以继续添加新包装方式!")
    expect([item.value('编号'), item.value('名称')]).toEqual(['', ''])
  })

  test('a bank is a duplicate when its check answers anything but 0', async () => {
    const bank = await open(addBank)
    bank.type({ 编号: 'YH9', 名称: '新银行' })
    // Answers just the next request, so it must stand right before the save, and it relies on the
    // check for duplicates being the first thing that the save sends. The 1 in `main` isn't a
    // plain "yes" of that check, yet anything but 0 has to stop the save.
    vi.mocked(send).mockResolvedValueOnce({ status: 200, data: { __result: 0, main: 1 } })
    await bank.press('保存')
    expect(alert).toHaveBeenLastCalledWith('编号或名称已存在', { title: '保存失败' })
    expect(company.saves()).toEqual([])
  })

  test('an account asks one rule and is numbered by the other', async () => {
    company.habits.push(ways.flagsAs('True', 'False'))
    const account = await open(addAccount)
    account.type({ 名称: '备用金' })
    await account.press('保存')
    expect(toast).toHaveBeenLastCalledWith('请选择账户类型')
    await account.choose({ 类型: '现金' })
    await account.press('保存')
    // The question names YHZH, while the code made below starts with YH. `ruledCode` takes these
    // from `asked` and `id`, which differ for accounts. For other fields `asked` falls back to the
    // `id`.
    expect(runsOf('GetBaseInfoSnType')).toEqual([{ $rep_Kind$: "'YHZH'" }])
    expect(written('bas_Organ')).toMatchObject([{ FCode: 'YH0005', FBit: 0, FKind: 31, FAccBank: '' }])
    expect(written('bas_Organ')[0]).not.toHaveProperty('FParentKey')
  })

  test('an account takes over the new name of its bank', async () => {
    const bank = await open(addBank, '', await keyIn('BankList.sql', '中国银行'))
    bank.type({ 名称: '中行' })
    await bank.press('保存')
    const account = await open(addAccount, '', await keyIn('AccBankList.sql', '中行对公'))
    // The account stores the name of its bank as text, so renaming the bank leaves the account
    // with the old name until the bank is chosen again.
    expect(account.value('开户行')).toMatchObject({ name: '中国银行' })
    await account.choose({ 开户行: '中行' })
    await account.press('保存')
    expect(written('bas_Organ')).toMatchObject([{ FAccBank: '中行' }])
  })

  test('an account of an unknown type needs another', async () => {
    company.habits.push(ways.given('FBit', () => '9'))
    const account = await open(addAccount, '', await keyIn('AccBankList.sql', '中行对公'))
    // The stored 9 matches none of the types on offer, so the field counts as empty and the check
    // asks for a choice, rather than letting the unknown type through.
    await account.press('保存')
    expect(toast).toHaveBeenLastCalledWith('请选择账户类型')
  })

  test('the next warehouse inherits types and switches, and no row', async () => {
    const store = await newStore()
    store.type({ 负库存: true })
    await store.press('保存')
    store.type({ 编号: 'CK10', 名称: '二仓' })
    // 仓库类型 and the switch carry over to the next warehouse, but 仓库品级 starts empty, so this save is
    // refused until a grade is ticked. The sets below are all inserts: a row key kept from the
    // first warehouse would make updates of them, and change that one instead.
    await store.press('保存')
    expect(alert).toHaveBeenLastCalledWith('仓库品级至少选择一项')
    store.tap('仓库品级', '正品')
    store.tap('仓库性质', '总仓')
    await store.press('保存')
    expect(outline()).toEqual([
      'bas_Organ i',
      'com_Details i',
      'bas_Depot i',
      'com_Details i',
      'com_Details i',
      'com_Details i',
    ])
    // `written` drops the key of a row, so it is read from the set itself. The row in `bas_Depot`
    // has to point to this new key, not to that of the warehouse before.
    const FMasterkey = (lastSets()[0]!.list[0]!.FKey as Row).newValue
    // `FAllowNegative` is true although nobody typed it for this warehouse: the switch was
    // inherited from the one before.
    expect(written('bas_Depot')).toEqual([{ FMasterkey, FAllowNegative: true, FIsDeleted: 0 }])
    expect(written('com_Details').map(({ FIndex }) => FIndex)).toEqual(['10602', '10101', '10201', '10801'])
    expect(store.form.notice?.record).toBe('二仓（CK10）')
  })

  test('a warehouse of edition 2152 has its one type', async () => {
    globalData.SysVer.FVerId = '2152'
    const store = await open(addOrgan, 'CK')
    expect([store.ticked('仓库类型'), store.field('仓库类型').fixed]).toEqual([['辅料仓'], true])
  })

  test.each([
    ['2211', 105, 67],
    ['2212', 105, 59],
    ['2262', 100, 59],
  ])('a material of edition %s is of kind %i', async (FVerId, kind, bigKinds) => {
    // Has to be set before the form opens, since the list of big kinds is asked for during the
    // opening. The two numbers change independently: from 2211 to 2212 the list changes from 67 to
    // 59 and the kind stays 105, while 2262 differs from 2212 in the kind alone.
    globalData.SysVer.FVerId = FVerId
    const material = await open(addMaterial)
    material.type({ 货号: 'X1', 货名: '里布' })
    await material.choose({ 单位: '米' })
    await material.press('保存')
    expect(written('bas_Material')).toMatchObject([{ FKind: String(kind), FUnit: '米', FSupplierControl: true }])
    expect(runsOf('RawMaterialSaveCheck')).toMatchObject([{ $rep_Kind$: kind }])
    expect(runsOf('GetRawBaseCommAttributeList')).toEqual([{ $rep_Kind$: bigKinds }])
  })
})

test('a material that moves to a big kind without small kinds loses its own, once', async () => {
  const bigKind = { FKind: 59, FCode: '02', FName: '包材', FIsDeleted: 0 }
  const row = Object.entries({ FKey: getUUID(), ...bigKind }).map(([column, newValue]) => [column, { newValue }])
  const list = [{ ...Object.fromEntries(row), __type: 'insert' }]
  await company.update({ __updateTable: 'bas_Items', __keyFields: 'FKey', list })
  const material = await open(addMaterial, '', await keyIn('Material.sql', '四眼树脂扣'))
  await material.press('修改')
  await material.choose({ 大类: '包材' })
  await material.press('保存')
  // 包材 was inserted without small kinds, so the old small kind no longer fits and is emptied on
  // the server.
  expect(written('bas_Material')).toMatchObject([{ FSKindKey: '' }])
  await material.press('修改')
  await material.press('保存')
  // The server already holds an empty small kind by now, so the second save has nothing to say
  // about it and leaves the column out.
  expect(written('bas_Material')[0]).not.toHaveProperty('FSKindKey')
})

describe('a save without an answer', () => {
  const cases = (['lost', 'unanswered', 'twice'] as const).flatMap((fate) => [
    { fate, what: 'warehouse', begin: newStore, screen: addOrgan, kind: 'CK', list: '仓库品级', from: '正品' },
    { fate, what: 'style', begin: newStyle, screen: addGoods, kind: '', list: '颜色', from: '黑色' },
  ])
  test.each(cases)(
    '$fate: the next stores the $what as shown, once',
    async ({ fate, begin, screen, kind, list, from }) => {
      const record = await begin()
      // Taken before the save, because a form that goes on to the next record gets a new key. The
      // ticks in `left` are read before the second save for the same reason.
      const { key } = record.form.record
      breakAtUpdate(fate)
      await record.press('保存')
      const title = fate === 'twice' ? '请求失败' : '保存结果未知'
      expect(alert).toHaveBeenLastCalledWith(expect.any(String), { title })
      mendNetwork()
      // Unticks something that the first save had sent. If that save did arrive, its row is on the
      // server now and has to be deleted again; if not, the row must simply not be inserted.
      record.tap(list, from)
      const left = record.ticked(list)
      await record.press('保存')
      expect(alert).toHaveBeenCalledOnce()
      // After `lost` the server has nothing, so the next save inserts everything. After the other
      // two fates the rows are there, and a single insert among the deletes and updates would
      // double one of them.
      expect(outline().join()).toMatch(fate === 'lost' ? /^(\w+ i+,?)+$/ : /^(\w+ [du]+,?)+$/)
      expect((await open(screen, kind, key)).ticked(list)).toEqual(left)
    },
  )

  test('a customer gets his pictures and his notice, and loses the address removed meanwhile', async () => {
    const customer = await newCustomer()
    const { key } = customer.form.record
    setPicture(customer.form, customer.field<PictureField>('图片'), 2, 'a.jpg')
    breakAtUpdate('unanswered')
    await customer.press('保存')
    mendNetwork()
    // The first save has stored this address without the form being told. Removing it must
    // therefore still send a delete, though the form never got a reply that showed the row.
    addressesOf(customer).change(0, { removed: true })
    addressesOf(customer).add()
    addressesOf(customer).change(1, { place: '码头' })
    await customer.press('保存')
    expect(customer.form.notice?.record).toBe("O'Neil（KH0011）")
    const stored = await open(addCustomer, '', key)
    expect(stored.value('送货地址')).toMatchObject([{ place: '码头' }])
    expect(stored.value('图片')).toEqual([null, null, 'a.jpg', null])
  })

  test('that the server turns out to hold is done', async () => {
    const store = await newStore()
    // Writes go through but get no answer, while reads are answered. The save can thus look up
    // what the server holds, find its own values there and report success without any alert.
    // `UpLoad` stands for the links of pictures, which are written by queries of their own.
    const writes = (route: string, body: unknown) => isUpdate(route) || JSON.stringify(body).includes('UpLoad')
    company.fate = (route, body) => (writes(route, body) ? 'unanswered' : 'answered')
    await store.press('保存')
    expect(store.form.notice?.record).toBe('新仓（CK09）')

    const style = await open(addGoods, '', await keyIn('Material2.sql', '连帽卫衣'))
    await style.press('修改')
    style.type({ 批发价: '99' })
    setPicture(style.form, style.field<PictureField>('图片'), 1, 'b.jpg')
    await style.press('保存')
    expect(alert).not.toHaveBeenCalled()
    expect(toast).toHaveBeenLastCalledWith('保存成功', 'success')
  })

  test.each(['lost', 'unanswered'] as const)('%s: what it left of a stored record is no change', async (fate) => {
    // The server stores n9 as N9 and puts ZJM into an empty `FCode00`. What an unanswered save
    // leaves behind therefore differs both from the record as it was and from what was sent, and
    // must still not be taken for another phone's change.
    company.habits.push(ways.capitals('FCode'), ways.filled({ FCode00: 'ZJM' }))
    const style = await open(addGoods, '', await keyIn('Material2.sql', '连帽卫衣'))
    await style.press('修改')
    style.type({ 货号: 'n9', 批发价: '99' })
    style.tap('颜色', '卡其')
    breakAtUpdate(fate)
    await style.press('保存')
    mendNetwork()
    style.type({ 批发价: '98' })
    await style.press('保存')
    expect(alert).toHaveBeenCalledOnce()
    // The record had eight rows, and 卡其 makes a ninth in third place. It is inserted again after a
    // lost save, but updated where the first save had already stored it.
    expect(outline()[1]).toBe(`Bas_RList uu${fate === 'lost' ? 'i' : 'u'}uuuuuu`)
  })
})

describe('while the reading behind a save is on its way', () => {
  /** Saves the record and opens it for changes. Gives back the function that lets the reading arrive. */
  async function saveAndModify(record: Opened) {
    let arrive = (_fate: 'answered') => {}
    const late = new Promise<'answered'>((resolve) => (arrive = resolve))
    // The message about the finished save is the signal to hold back later requests that contain
    // `Edit`, which read the record. Holding them from the start would block the reading that the
    // save itself needs.
    vi.mocked(toast).mockImplementationOnce(() => {
      company.fate = (_, body) => (JSON.stringify(body).includes('Edit') ? late : 'answered')
    })
    await record.press('保存')
    await record.press('修改')
    return async () => {
      arrive('answered')
      // `learnKept` clears `listed` when it begins and sets it as its last step, so a defined
      // value means that the reading is over and has shown what it was going to show.
      await vi.waitFor(() => expect(record.form.record.listed).toBeDefined())
    }
  }

  const style = [addGoods, 'Material2.sql', '高腰直筒裤'] as const
  const customer = [addCustomer, 'Customer.sql', '杭州丽人服饰'] as const
  // The three changes are of different sorts. A price with a point at its end is still the same
  // figure, so comparing figures would not notice that the user is typing. Another small kind
  // replaces the list of sizes, and the removed address is a change within a list.
  test.each<[label: string, typeof style | typeof customer, change: (record: Opened) => unknown]>([
    ['批发价', style, ({ type, value }) => type({ 批发价: `${value('批发价')}.` })],
    ['尺码', style, ({ choose }) => choose({ 小类: '牛仔裤' })],
    ['送货地址', customer, (record) => addressesOf(record).change(0, { removed: true })],
  ])('%s stays as the user has changed it', async (label, [screen, list, name], change) => {
    const record = await open(screen, '', await keyIn(list, name))
    await record.press('修改')
    const read = await saveAndModify(record)
    await change(record)
    const changed = record.value(label)
    await read()
    // `toBe` compares lists by identity, so it also fails if the reading has put an equal list in
    // place of the user's.
    expect(record.value(label)).toBe(changed)
  })

  test('a new address is corrected in its dialog, though the server spells its key otherwise', async () => {
    company.habits.push(ways.bareKeys)
    const [screen, list, name] = customer
    const record = await open(screen, '', await keyIn(list, name))
    await record.press('修改')
    addressesOf(record).add()
    addressesOf(record).change(1, { phone: '139' })
    const read = await saveAndModify(record)
    // Holds the key as it was before the reading, which brings the same key back in another
    // spelling. The correction must find its address all the same and must not lose the phone
    // typed earlier.
    const correct = addressesOf(record).openAt(1)
    await read()
    correct({ place: '码头' })
    expect(record.value('送货地址')).toMatchObject([{}, { phone: '139', place: '码头' }])
  })
})

test.each(['lost', 'broken'] as const)(
  '%s: a price that is typed back is sent: the save may still arrive',
  async (fate) => {
    const style = await open(addGoods, '', await keyIn('Material2.sql', '连帽卫衣'))
    const price = style.value('批发价')
    await style.press('修改')
    company.fate = (route) => (isUpdate(route) ? fate : 'answered')
    // The second round types back the very price that the form knows as stored. Leaving it out as
    // unchanged would be wrong: the save with 99 may still reach the server, and then 99 would
    // stay there.
    for (const typed of ['99', price]) {
      style.type({ 批发价: typed })
      await style.press('保存')
    }
    expect(written('bas_Material')).toMatchObject([{ FSalePrice02: price }])
  },
)

describe('a server that keeps texts in its own way', () => {
  const renamed = ways.given('FPicPath1', (name) => `x/${name}`)
  const inCapitals = [ways.capitals('FCode'), ways.filled({ FCode00: 'ZJM' }), ways.cut({ FRemark: 3 }), renamed]

  test('is no other phone, and the editor shows what it has made of them', async () => {
    company.habits.push(...inCapitals)
    const style = await open(addGoods, '', await keyIn('Material2.sql', '连帽卫衣'))
    await style.press('修改')
    // Each of these comes back altered: the code as A9, the empty 助记码 as ZJM, the remark cut to
    // its first three characters, and the picture under another name.
    style.type({ 货号: 'a9', 助记码: '', 备注: '加长款' + '很长' })
    setPicture(style.form, style.field<PictureField>('图片'), 0, 'a.jpg')
    await style.press('保存新增')
    style.type({ 货名: '连帽衫' })
    await style.press('保存新增')
    expect(alert).not.toHaveBeenCalled()
    const shown = () => ['货号', '货名', '助记码', '备注', '图片'].map(style.value)
    expect(shown()).toEqual(['A9', '连帽衫', 'ZJM', '加长款', ['x/a.jpg', null]])
    // The server is asked behind the save, too.
    style.type({ 货号: 'b9' })
    await style.press('保存新增')
    style.type({ 货名: '连帽' })
    // Waits for the reading behind the save, which brings B9 for the code but must leave the name
    // that was typed meanwhile. The save after it then has to accept B9 as its own work.
    await vi.waitFor(() => expect(shown().slice(0, 2)).toEqual(['B9', '连帽']))
    await style.press('保存')
    expect(alert).not.toHaveBeenCalled()
  })

  test('is no cover for a price that another phone has changed at once', async () => {
    const key = await keyIn('Material2.sql', '连帽卫衣')
    const style = await open(addGoods, '', key)
    await style.press('修改')
    const change = { FKey: { value: key }, FSalePrice02: { newValue: 1 }, __type: 'update' }
    // From the first save on, whoever reads the record finds the price already changed to 1. The
    // form must not learn that as its own result. The first save passes, and the second notices
    // the foreign price and is refused, which makes exactly one alert.
    company.fate = async (_, body) => {
      const reads = JSON.stringify(body).includes('MaterialInfoEdit')
      if (reads && company.saves().length) {
        await company.update({ __updateTable: 'bas_Material', __keyFields: 'FKey', list: [change] })
      }
      return 'answered' as const
    }
    for (const _time of [1, 2]) await style.press('保存新增')
    expect(alert).toHaveBeenCalledExactlyOnceWith('当前资料已被其他人修改，请重新打开', { title: '保存失败' })
  })

  // Lets the list hide stopped records. A record whose 状态 is switched off thus disappears from its
  // list without being deleted, and the code A•1 can't be found there because of `sqlInGbk`.
  const withoutStopped = { gives: (rows: Row[]) => rows.filter(({ FClosed }) => !FClosed) } as ways.Habit
  test.each([{ 状态: false }, { 货号: 'A•1' }])('has not deleted what its list no longer finds: %o', async (change) => {
    company.habits.push(ways.sqlInGbk, ways.only(/DetailRep/, withoutStopped))
    const key = await keyIn('Material2.sql', '连帽卫衣')
    // The second opening starts with a record that its list doesn't find to begin with, the first
    // with one that drops out of it by a save. Two saves in each make the four counted below.
    for (const _time of [1, 2]) {
      const style = await open(addGoods, '', key)
      await style.press('修改')
      style.type(change)
      for (const _save of [1, 2]) {
        // Each save waits until it is known whether the list finds the record. Without this the
        // save could run while `listed` is still undefined, and the case in question would not be
        // tested.
        await vi.waitFor(() => expect(style.form.record.listed).toBeDefined())
        await style.press('保存新增')
      }
    }
    expect(alert).not.toHaveBeenCalled()
    expect(company.saves()).toHaveLength(4)
  })
})

describe('on two phones', () => {
  const both = async (screen: EditorRoute, list: string, name: string) => {
    const key = await keyIn(list, name)
    const phones = [await open(screen, '', key), await open(screen, '', key)] as const
    for (const phone of phones) await phone.press('修改')
    return phones
  }

  test.each<[string, EditorRoute, string, string, (theirs: Opened) => void]>([
    ['price', addGoods, 'Material2.sql', '连帽卫衣', (theirs) => theirs.type({ 批发价: '99' })],
    ['code', addGoods, 'Material2.sql', '连帽卫衣', (theirs) => theirs.type({ 货号: 'N9' })],
    ['colour', addGoods, 'Material2.sql', '连帽卫衣', (theirs) => theirs.tap('颜色', '卡其')],
    ['legal person', addCustomer, 'Customer.sql', '上海七浦晨曦', (theirs) => theirs.type({ 姓名: '王' })],
    [
      'address',
      addCustomer,
      'Customer.sql',
      '上海七浦晨曦',
      (theirs) => addressesOf(theirs).change(0, { removed: true }),
    ],
  ])('a changed %s is not saved over', async (_what, screen, list, name, change) => {
    const [mine, theirs] = await both(screen, list, name)
    change(theirs)
    await theirs.press('保存')
    mine.type({ 备注: '我的' })
    // Pressed twice because a refused save must not take over the values of the other phone. Had
    // it learned them, the second press would see no difference and save over them.
    for (const _time of [1, 2]) await mine.press('保存')
    expect(vi.mocked(alert).mock.calls).toEqual(
      Array(2).fill(['当前资料已被其他人修改，请重新打开', { title: '保存失败' }]),
    )
    expect(company.saves()).toHaveLength(1)
    expect(mine.value('备注')).toBe('我的')
  })

  test('a deleted record stays deleted', async () => {
    const brand = await open(addItem, '58')
    brand.type({ 编号: 'P9', 名称: '新牌' })
    await brand.press('保存')
    const key = await keyIn('BaseItemList.sql', '新牌', { $rep_Kind$: 58 })
    const mine = await open(addItem, '58', key)
    // The list must have found the record before it is deleted. Its absence there means something
    // only then, since some records are never found by their list.
    await vi.waitFor(() => expect(mine.form.record.listed).toBe(true))
    await company.run('BaseItemDelete.Sql', { $rep_key$: quoted(key) })
    await mine.press('保存')
    expect(alert).toHaveBeenLastCalledWith('当前资料已被其他人删除，无法保存', { title: '保存失败' })
    expect(company.saves()).toHaveLength(1)
  })

  test('rows that a record has got meanwhile are not doubled', async () => {
    const phones = await both(addCustomer, 'Customer.sql', '上海七浦晨曦')
    // This customer has no row for a legal person yet, and both phones were opened in that state.
    // The first save inserts the row, so the second has to find it and update it instead of
    // inserting another.
    for (const phone of phones) await phone.press('保存')
    expect(alert).not.toHaveBeenCalled()
    expect(outline()).toEqual(expect.arrayContaining(['bas_RLegalPerson u', 'bas_BRLicence u']))
  })

  test('a colour that was shipped meanwhile stays', async () => {
    const style = await newStyle()
    await style.press('保存')
    await style.press('修改')
    const black = style.shown('颜色').find(({ name }) => name === '黑色')!
    style.tap('颜色', '黑色')
    const line = { FKey: { newValue: '{1}' }, FMaterialKey: { newValue: style.form.record.key } }
    // Makes a stock line that uses the colour after the user has unticked it but before the save,
    // so the form still takes the colour for free.
    await company.update({
      __updateTable: 'sto_StockList',
      __keyFields: 'FKey',
      list: [{ ...line, FColorKey: { newValue: String(black.key) }, __type: 'insert' }],
    })
    await style.press('保存')
    expect(vi.mocked(alert).mock.calls).toEqual([['黑色已被单据使用，仍保留在颜色中']])
    // Black is among the four updates, with the other colour and the two sizes. A `d` here would
    // mean that a colour in use had been deleted.
    expect(outline()).toEqual(['bas_Material u', 'Bas_RList uuuu', 'sys_Logger i'])
    expect(style.shown('颜色')).toContainEqual({ ...black, locked: true })
  })
})

describe('a customer', () => {
  test('has a credit limit that is a number, and inserts that stay inserts after a refusal', async () => {
    const customer = await newCustomer()
    customer.type({ 信用额度: '8千' })
    await customer.press('保存')
    expect(ask).toHaveBeenLastCalledWith(expect.objectContaining({ title: '请输入正确的信用额度' }))
    customer.type({ 信用额度: '' })
    const answer = vi.mocked(send).getMockImplementation()!
    // Refuses the update with a clear answer, unlike a lost request. Nothing has been stored then,
    // so the next save must insert everything again. The alert shows the message without the
    // number in front of it.
    vi.mocked(send).mockImplementation(async (request) =>
      isUpdate(request.url) ? { status: 200, data: { __result: 1, __msg: '(1)忙' } } : answer(request),
    )
    await customer.press('保存')
    vi.mocked(send).mockImplementation(answer)
    await customer.press('保存')
    expect(vi.mocked(alert).mock.calls).toEqual([['忙', { title: '请求失败' }]])
    expect(outline().join()).toMatch(/^(\w+ i,?){9}$/)
    // An empty limit is sent as the number 0, while the text 8千 was refused above.
    expect(written('bas_BRCooperation')).toMatchObject([{ FCreditLimit: 0 }])
    expect(written('bas_Organ')[0]).not.toHaveProperty('FDeptKey')
    expect(customer.value('送货地址')).toEqual([])
  })

  test('keeps a salesman who has left and a sex that has no name here, until others are chosen', async () => {
    // Stores a salesman who isn't in the list and a sex that isn't among the choices. The form
    // can't name them, but an untouched field must leave its column out of the save instead of
    // emptying it. Choosing 女 then writes that one column, and the salesman still stays.
    company.habits.push(ways.filled({ FTRManKey: '{LEFT}', FSex: '先生' }))
    const begun = await newCustomer()
    const { key } = begun.form.record
    await begun.press('保存')
    const customer = await open(addCustomer, '', key)
    const saved = async () => {
      await customer.press('保存')
      return [written('bas_BRUDetail')[0]!.FTRManKey, written('bas_RLegalPerson')[0]!.FSex]
    }
    await customer.press('修改')
    expect(await saved()).toEqual([undefined, undefined])
    await customer.press('修改')
    await customer.choose({ 性别: '女' })
    expect(await saved()).toEqual([undefined, '女'])
  })

  // The first two dates stand for no birthday and give way to the preset. The third is just as
  // old-fashioned but real, so it has to stay, without its time of day.
  test.each([
    ['1899-12-30 00:00:00', '1990-01-01'],
    ['1900-01-01', '1990-01-01'],
    ['1945-10-01 00:00:00', '1945-10-01'],
  ])('born on %s shows %s', (FRpBirthDay, shown) => {
    const birthday = day({ label: '生日', from: 'FRpBirthDay', preset: () => '1990-01-01' })
    expect(birthday.read({ row: { FRpBirthDay } }, {})).toMatchObject({ name: shown })
  })

  test('loses an emptied address once, and a new blank one is dropped', async () => {
    const customer = await open(addCustomer, '', await keyIn('Customer.sql', '上海七浦晨曦'))
    await customer.press('修改')
    // The blank in `phone` counts as nothing, so the whole address is empty and its row is
    // deleted. The address added next is blank too, but has no row yet, so it is not sent at all.
    // That leaves `du`: one delete, and one update of the address that stays.
    addressesOf(customer).change(0, { contact: '', phone: ' ', place: '' })
    addressesOf(customer).add()
    await customer.press('保存')
    expect(outline()).toEqual(expect.arrayContaining(['bas_DeliveryAddr du', 'bas_RLegalPerson i']))
    await customer.press('修改')
    // The deleted row must be forgotten by now. A second `d` would show that the form still keeps
    // its key.
    await customer.press('保存')
    expect(outline()).toEqual(expect.arrayContaining(['bas_DeliveryAddr u', 'bas_RLegalPerson u']))
  })
})

describe('a style', () => {
  const sizesStored = async (key: string) => {
    const [style] = await company.rows('Material2.sql', { $rep_condi$: `and FKey = ${quoted(key)}` })
    return (JSON.parse(String(style!.FSizeList)) as Row[]).map(({ FName }) => FName)
  }

  test('keeps the stored sizes of its new small kind, and loses the others', async () => {
    const style = await newStyle()
    await style.press('保存')
    await style.press('修改')
    // L is ticked but not yet stored. Changing the small kind keeps stored ticks alone, so L is
    // gone on the way back, while S and M return when their sizes are offered again.
    style.tap('尺码', 'L')
    await style.choose({ 小类: '牛仔裤' })
    await style.choose({ 小类: '半身裙' })
    expect(style.ticked('尺码')).toEqual(['S', 'M'])
    await style.choose({ 小类: '牛仔裤' })
    await style.press('保存')
    // S and M are still ticked but out of sight under 牛仔裤, and they don't count as a choice. Once
    // 27 is ticked, the save drops them, since no bill holds them.
    expect(alert).toHaveBeenLastCalledWith('请至少选择一个尺码', { confirm: '好的' })
    style.tap('尺码', '27')
    await style.press('保存')
    expect(await sizesStored(style.form.record.key)).toEqual(['27'])
  })

  test('keeps its small kind and its sizes when the kinds that it has are tapped again', async () => {
    const style = await newStyle()
    await style.choose({ 小类: '牛仔裤' })
    style.tap('尺码', '27')
    // Taps the kinds that are already chosen. Offering the sizes anew would lose 27, which isn't
    // stored yet.
    await style.choose({ 大类: '下装', 小类: '牛仔裤' })
    expect([style.value('小类'), style.ticked('尺码')]).toMatchObject([{ name: '牛仔裤' }, ['27']])
  })

  test('keeps sizes that bills hold, also out of sight; its copy has rows of its own', async () => {
    const key = await keyIn('Material2.sql', '高腰直筒裤')
    const style = await open(addGoods, '', key)
    await style.press('复制新增')
    style.tap('尺码', 'S')
    await style.press('保存')
    expect(outline()).toEqual(['bas_Material i', 'Bas_RList iiiiiiii'])
    expect(written('Bas_RList')[3]).toMatchObject({ FKind: '103', FisNoUsing: '1' })

    const source = await open(addGoods, '', key)
    await source.press('修改')
    // Moves the style to a group without the sizes that bills hold. Those are locked, so they stay
    // ticked out of sight, and the save stores all five beside the new 26.
    await source.choose({ 小类: '牛仔裤' })
    source.tap('尺码', '26')
    await source.press('保存')
    expect(await sizesStored(key)).toEqual(['S', 'M', 'L', 'XL', 'XXL', '26'])
    // A fresh form has never had the five hidden sizes in its list, so they are `unseen` in it
    // instead of `left`. Saving must keep them in this case as well.
    const again = await open(addGoods, '', key)
    await again.press('修改')
    await again.press('保存')
    expect(await sizesStored(key)).toHaveLength(6)
  })

  test('leaves the sizes that bills hold out of its copy in another small kind', async () => {
    const style = await open(addGoods, '', await keyIn('Material2.sql', '高腰直筒裤'))
    await style.press('复制新增')
    // The locks of a copy are those of its source, and no bill uses the copy yet. `offerOptions`
    // therefore lets the old sizes go, and 26 alone is stored.
    await style.choose({ 小类: '牛仔裤' })
    style.tap('尺码', '26')
    await style.press('保存')
    await style.press('修改')
    await style.press('保存')
    expect(alert).not.toHaveBeenCalled()
    expect(await sizesStored(style.form.record.key)).toEqual(['26'])
  })

  test('can be changed once all its sizes have left their group; its copy needs others', async () => {
    const { form, press } = await newStyle()
    await press('保存')
    const { groups, putSize } = await openSizeGroups()
    // Takes S and M out of the group that the style uses. The stored ticks remain in the style,
    // but the form has nothing to show for them.
    for (const at of [0, 1]) await putSize(groups[0]!, at, undefined)
    const style = await open(addGoods, '', form.record.key)
    expect(style.ticked('尺码')).toEqual([])
    await style.press('修改')
    // No size is visibly ticked, yet this save must pass: the user changed nothing about the
    // sizes, and the style has two of them. After a change of the small kind below, the same
    // emptiness is refused.
    await style.press('保存')
    expect(alert).not.toHaveBeenCalled()
    expect(await sizesStored(form.record.key)).toEqual(['S', 'M'])

    await style.press('修改')
    await style.choose({ 小类: '牛仔裤' })
    await style.press('保存')
    expect(alert).toHaveBeenCalledExactlyOnceWith('请至少选择一个尺码', { confirm: '好的' })
    await style.choose({ 小类: '裤子' })
    await style.press('保存')
    vi.mocked(alert).mockClear()

    // `copied` takes over ticks that are shown and no others, so the copy starts without any size
    // and the check asks for one.
    await style.press('复制新增')
    await style.press('保存')
    expect(alert).toHaveBeenCalledExactlyOnceWith('请至少选择一个尺码', { confirm: '好的' })
    style.tap('尺码', 'L')
    await style.press('保存')
    await style.press('修改')
    await style.press('保存')
    expect(alert).toHaveBeenCalledOnce()
    expect(await sizesStored(style.form.record.key)).toEqual(['L'])
  })

  test('says why it has no sizes to tick', async () => {
    company.habits.push({ gives: (rows, file) => (file.startsWith('GetSizeListOfSmallKind') ? [] : rows) })
    const { form, field, choose } = await open(addGoods)
    const place = document.createElement('div')
    const says = () => {
      render(h(TickList, { form, field: field<TickField>('尺码') }), place)
      return place.textContent
    }
    // The empty list has two reasons that need different words: no small kind is chosen yet, or
    // the chosen one has no sizes. The label comes first in the text of the element.
    expect(says()).toBe('尺码请先选择小类')
    await choose({ 大类: '下装' })
    expect(says()).toBe('尺码没有可选的尺码')
  })

  test('keeps its kinds when the sizes of another fail to arrive', async () => {
    const style = await newStyle()
    // The sizes of 上装 can't be read, so the choice is given up as a whole. Changing the kinds
    // first would leave the style with sizes of another group.
    company.fate = () => 'lost'
    await style.choose({ 大类: '上装' })
    expect([style.value('大类'), style.value('小类')]).toMatchObject([{ name: '下装' }, { name: '裤子' }])
    // This choice goes through although the network is still gone, and leaves 小类 empty. The check
    // then stops the save.
    await style.choose({ 大类: '配饰' })
    await style.press('保存')
    expect(alert).toHaveBeenLastCalledWith('请选择小类', { confirm: '好的' })
  })

  test('loses a removed picture, at the next save if that link fails', async () => {
    const key = await keyIn('Material2.sql', '连帽卫衣')
    const style = await open(addGoods, '', key)
    await style.press('修改')
    setPicture(style.form, style.field<PictureField>('图片'), 0, '')
    // The update of the style arrives, and just the link of the picture is lost. The removal must
    // stay pending in the form, so that the next save sends it again without the user doing
    // anything.
    company.fate = (_, body) => (JSON.stringify(body).includes('UpLoadMaterialPic') ? 'lost' : 'answered')
    await style.press('保存新增')
    expect(alert).toHaveBeenLastCalledWith(expect.stringContaining('图片没有保存'), expect.anything())
    mendNetwork()
    await style.press('保存')
    expect((await open(addGoods, '', key)).value('图片')).toEqual([null, null])
    expect(runsOf('MakeMaterialBarCode')).toEqual([{ $rep_Key$: quoted(key) }, { $rep_Key$: quoted(key) }])
  })
})

test('size groups: a change joins those of another phone, and gives way to one in its own slot', async () => {
  const [mine, theirs] = [await openSizeGroups(), await openSizeGroups()]
  const [small, medium] = mine.groups[0]!.slots
  // `mine` was opened before these changes and doesn't know of them. Its own change in another
  // group must not undo them.
  await theirs.putSize(theirs.groups[1]!, 7, small)
  await theirs.putSize(theirs.groups[1]!, 8, small)
  company.fate = (route) => (route.includes('db_exec') ? 'unanswered' : 'answered')
  // The slot is changed once more before the first change is sent.
  await Promise.all([medium, small].map((size) => mine.putSize(mine.groups[0]!, 9, size)))
  expect(alert).not.toHaveBeenCalled()
  await theirs.putSize(theirs.groups[1]!, 7, undefined)
  await mine.putSize(mine.groups[1]!, 7, medium)
  expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('已被其他人修改'), { title: '错误' })
  const { groups } = await openSizeGroups()
  // Three slots of each of the three groups: `--S` has the last change of `mine`, and `-S-` has
  // what is left of `theirs`. The medium size was refused because the slot had been changed by the
  // other phone, so no M appears.
  expect(groups.flatMap(({ slots }) => slots.slice(7, 10).map((size) => size?.name ?? '-')).join('')).toBe('--S-S----')
})

test('size groups: a change that failed goes with the next, and styles are offered the slots in order', async () => {
  const { groups, putSize } = await openSizeGroups()
  const [women, free] = groups
  const size = free!.slots[0]
  company.fate = () => 'lost'
  await putSize(women!, 1, undefined)
  expect(alert).toHaveBeenLastCalledWith(expect.stringContaining('请求失败'), { title: '错误' })
  mendNetwork()
  await Promise.all([putSize(women!, 0, size), putSize(free!, 0, undefined)])
  const { $rep_SizeGroupList$, $rep_SizeList$ } = runsOf('UpateSizeGroupInfo').at(-1)!
  expect(String($rep_SizeGroupList$).replace(/[\w-]{36}/g, 'k')).toBe("'k,k'")
  // The `null` in second place is the slot that the failed change had emptied, sent along with the
  // later ones. Keys differ from run to run, so each is replaced by a k.
  expect(String($rep_SizeList$).replace(/[\w-]{36}/g, 'k')).toBe("'k,null,k,k,k|k,k,k,k'")
  // The size that was moved to the first slot comes first, and the emptied second slot leaves no
  // gap in the list.
  expect((await newStyle()).shown('尺码').map(({ name }) => name)).toEqual(['均码', 'L', 'XL', 'XXL'])
})
