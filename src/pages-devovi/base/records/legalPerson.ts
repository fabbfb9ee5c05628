/*
 * Builds the part of a customer's editor that covers the legal person and the business licence.
 * The fields are made once and used twice: in the folded section on the screen, and as columns of
 * two detail rows that belong to different tables. Pictures go another way: `link` turns the
 * chosen ones into requests of their own, which name those rows by their keys. Both ways must
 * share the same field and row objects, so everything is made together in one call.
 */
import { envelopeOf, setCommData } from '@/api/comm'
import { rowKeyOf } from '@/editor/changes'
import { recordKey } from '@/editor/columns'
import { singleRow } from '@/editor/details'
import { choice, day } from '@/editor/fields/choices'
import { pictures } from '@/editor/fields/pictures'
import { text } from '@/editor/fields/texts'
import { valueOf } from '@/editor/form'
import type { Declaration, Detail, Form, Section } from '@/editor/types'
import { getAgoYear } from '@/utils/dates'
import { quoted } from '@/utils/sql'

interface LegalPerson extends Required<Pick<Declaration, 'pictures'>> {
  section: Section
  rows: readonly Detail[]
}

const line = (label: string, from: string) => text({ label, from, trimmed: true })

/** A customer's legal person and licence: two rows, each with two pictures. */
export function legalPerson(): LegalPerson {
  const person = {
    FName: line('姓名', 'FRpName'),
    FSex: choice({ label: '性别', from: 'FRpSex', options: ['男', '女'].map((name) => ({ key: name, name })) }),
    FBirthDay: day({ label: '生日', from: 'FRpBirthDay', preset: () => getAgoYear(30) }),
    FJob: line('职位', 'FRpJob'),
    FJobDesc: line('工作描述', 'FRpJobDesc'),
    FNativePlace: line('籍贯', 'FRpNativePlace'),
    FIdCardNO: line('身份证', 'FRpIdCardNo'),
  }
  const licence = line('营业执照', 'FBusinessLicense')
  const home = { FHomeAddr: line('地址', 'FRpHomeAddr'), FRemark: line('备注', 'FRpRemark') }

  const personRow = singleRow({
    table: 'bas_RLegalPerson',
    from: 'FRpKey',
    columns: { FMasterKey: recordKey, ...person, ...home },
  })
  const licenceRow = singleRow({
    table: 'bas_BRLicence',
    from: 'FBlKey',
    columns: { FMasterKey: recordKey, FBusinessLicense: licence },
  })

  // The order counts, as `link` finds a slot's picture by its position in the value of `papers`.
  // `row` decides whose key a query carries and which request it joins.
  const slots = [
    { title: '身份证正面', from: 'FRpIdNumPicPath', row: personRow, file: 'UpLoadOrganRbPic.Sql' },
    { title: '身份证反面', from: 'FRpIdNum2PicPath', row: personRow, file: 'UpLoadOrganRbPic2.Sql' },
    { title: '营业执照图片1', from: 'FLicencePicPath', row: licenceRow, file: 'UpLoadOrganLpPic.Sql' },
    { title: '营业执照图片2', from: 'FLicencePicPath_1', row: licenceRow, file: 'UpLoadOrganLpPic2.Sql' },
  ]
  const papers = pictures({ label: '图片', slots, formats: ['png', 'jpeg'] })

  /** One request for the two pictures of each row. */
  function link(form: Form): Promise<unknown>[] {
    // A slot without a picture gives no query. With only the back of the identity card chosen,
    // index 1 alone yields one, for UpLoadOrganRbPic2.Sql.
    const runs = slots.flatMap(({ row, file }, at) => {
      const picture = valueOf(form, papers)[at]
      if (picture === undefined) return []
      const rep_params = { $rep_Key$: quoted(rowKeyOf(form, row)), $rep_File$: quoted(picture) }
      return { row, sql: { file, type: 'IPHONE_Comm', rep_params } }
    })
    // Rows are matched by identity. One without queries adds nothing, so the result has between
    // zero and two promises.
    return [personRow, licenceRow].flatMap((row) => {
      const queries = runs.filter((run) => run.row === row).map(({ sql }) => sql)
      return queries.length ? setCommData(envelopeOf(...queries), { callerTellsRefusal: true }) : []
    })
  }

  return {
    section: {
      title: '法人(企业)信息',
      folded: true,
      fields: [...Object.values(person), licence, ...Object.values(home), papers],
    },
    rows: [personRow, licenceRow],
    pictures: { field: papers, link },
  }
}
