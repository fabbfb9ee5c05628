/*
 * Declares the editor for a customer. Fields that need nothing from the server are made once, when
 * the module loads, while the code field and the choices wait for declare, which loads the code
 * rule and the option lists. The same field objects serve the sections, the checks and the
 * columns. The main row goes to bas_Organ, while the phone, type, nature, credit and addresses go
 * to detail tables whose rows point back through FMasterKey.
 */
import { getNowTime, type Asker } from '@/api/comm'
import { need, needCode, needNumbers } from '@/editor/checks'
import { recordKey } from '@/editor/columns'
import { singleRow } from '@/editor/details'
import { editorScreen } from '@/editor/editorScreen'
import { choice, day, nameOf, radios } from '@/editor/fields/choices'
import { figure, ruledCode, text, typedNumber } from '@/editor/fields/texts'
import { toggle } from '@/editor/fields/toggle'
import { guardedPage } from '@/editor/pages'
import type { Declaration, RecordColumns } from '@/editor/types'
import { edition } from '@/store/login'
import { getAgoDay } from '@/utils/dates'
import { deliveryAddresses } from './records/addresses'
import { loadCustomer, loadCustomerLists } from './records/customerReading'
import { legalPerson } from './records/legalPerson'
import { customers } from './records/lists'
import { binding, isFreeAmong } from './records/organs'

const typed = (label: string) => ({ label, hint: `请输入${label}`, readOnlyHint: label, trimmed: true }) as const
const chosen = (label: string) => ({ label, hint: `请选择${label}`, readOnlyHint: label })

const name = text({ ...typed('客户名称'), from: 'FName', required: true })
const phone = text({ ...typed('联系电话'), from: 'FLinkTel', keys: 'tel' })
const remark = text({ ...typed('备注'), from: 'FRemark' })
const office = text({ ...typed('办公地址'), from: 'FOfficeAddr' })
const orders = toggle({ label: '订单客户', from: 'FOrderBillFlag', half: true, sent: Number })
/**
 * The order of the spreads matters: figure wins over text where both set a property, and sent wins
 * over both. The typed text is turned into a number before it is saved.
 */
const credit = {
  ...text({ label: '信用额度', from: 'FCreditLimit', half: true, keys: 'decimal', trimmed: true }),
  ...figure('FCreditLimit'),
  sent: (typed: string) => Number(typedNumber(typed)),
}

/**
 * The from argument names a column of the loaded row, such as typeKey, where loadCustomer puts the
 * FKey of the stored detail row.
 */
const customerRow = (table: string, from: string, columns: RecordColumns) =>
  singleRow({ table, from, columns: { FMasterKey: recordKey, ...columns } })

export default editorScreen({ page: guardedPage, title: { new: '新增客户', stored: '客户详情' }, declare })

async function declare(asker: Asker): Promise<Declaration> {
  // Neither request needs the other's answer, so they run side by side; if one fails, declare
  // rejects.
  const [code, lists] = await Promise.all([
    ruledCode(
      { ...typed('客户编号'), from: 'FCode', required: true },
      { id: 'Client', file: 'GetOrganSnType.sql' },
      asker,
    ),
    loadCustomerLists(asker),
  ])
  const department = choice({ ...chosen('部门'), from: 'FDeptKey', options: lists.departments })
  const region = choice({ ...chosen('区域'), from: 'FAreaKey', options: lists.regions })
  const salesman = choice({ ...chosen('业务员'), from: 'FTRManKey', options: lists.staff })
  const level = choice({ label: '客户级别', from: 'FLevelIndex', half: true, options: lists.levels })
  // True in every edition but 2262. It is worked out on each declaration, so it follows the
  // edition of that moment.
  const fixed = edition() !== 2262
  // The names 'type' and 'nature' are not columns of the main query. loadCustomer adds them to the
  // row from FIndex, so the names must stay the same in both places.
  const type = radios({
    label: '客户类型',
    from: 'type',
    required: true,
    options: lists.types,
    preset: '成品客户',
    fixed,
  })
  const nature = radios({
    label: '客户性质',
    from: 'nature',
    required: true,
    options: lists.natures,
    preset: '打包客户',
  })
  // getAgoDay is passed uncalled, as getNowTime is below, so no date is taken while the screen is
  // being declared.
  const since = day({ label: '开始日期', from: 'FDate', half: true, preset: getAgoDay })
  // The field object is the key under which loadCustomer files the address rows, and
  // addresses.rows looks them up by it again. Field and rows must therefore come from the same
  // call.
  const addresses = deliveryAddresses()
  const legal = legalPerson()
  // The types 103 and 107 and the binding 10606 written here are the ones that loadCustomer reads
  // by. Changing them on one side alone would leave saved rows unread.
  return {
    code,
    name,
    sections: [
      {
        title: '客户信息',
        fields: [code, name, department, region, phone, salesman, remark, office, level, orders, credit, since],
      },
      { fields: [type, nature] },
      { fields: [addresses.field] },
      legal.section,
    ],
    load: (key, asker) => loadCustomer(key, addresses.field, asker),
    list: customers,
    checks: [
      need(name, '请输入客户名称'),
      need(type, '请选择客户类型'),
      need(nature, '请选择客户性质'),
      needNumbers([credit]),
      needCode('请输入客户编号'),
    ],
    isFree: isFreeAmong('KH'),
    table: 'bas_Organ',
    columns: {
      FCode: code,
      FName: name,
      FRemark: remark,
      FLvlCode: '0010020001',
      FKind: 10,
      FOrderBillFlag: orders,
      FIsDeleted: 0,
      FDeptKey: { whenSet: department },
      FDeptName: { whenSet: nameOf(department) },
      FLevelIndex: { whenSet: level },
    },
    details: [
      customerRow('bas_BRUDetail', 'FKey2', {
        FLinkTel: phone,
        FOfficeAddr: office,
        FUpbuildTime: getNowTime,
        FAreaKey: { whenSet: region },
        FTRManKey: { whenSet: salesman },
      }),
      customerRow('com_Details', 'typeKey', { FType: '103', FIndex: type }),
      customerRow('com_Details', 'natureKey', { FType: '107', FIndex: nature }),
      customerRow('bas_BRCooperation', 'FCreditLimitKey', {
        FCreditLimit: credit,
        FDate: since,
      }),
      ...legal.rows,
      binding('10606'),
      addresses.rows,
    ],
    log: { module: 11020701, heading: '【客户】 ' },
    pictures: legal.pictures,
    another: '新客户',
  }
}
