import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { inAnyCase } from '@/utils/rows'

export interface Permission {
  FModuleNum: number
  FRightIndex: number
}

export interface SystemParam {
  FName: string
  /** The company may have left it empty. */
  FValue?: number
}

/** What each login reads from the server; never stored. */
export const useCommon = defineStore('common', {
  state: () => ({
    systemParams: {} as Record<string, SystemParam>,
    systemPermissions: [] as Permission[] | 'system',
    hideIdShow: false,
  }),
  actions: {
    SET_SYSTEMPARAMS(params: Record<string, SystemParam>) {
      this.systemParams = params
    },
    SET_SYSTEMPERMISSIONS(permissions: Permission[] | 'system') {
      // There can be thousands, and each entry of the menus looks through them.
      this.systemPermissions = permissions === 'system' ? permissions : markRaw(permissions)
    },
    SET_HIDE_ID_SHOW() {
      this.hideIdShow = !this.hideIdShow
    },
  },
})

/** The company's parameters by their code, as the server lists them in one text. */
export function systemParamsIn(text: string): Record<string, SystemParam> {
  const list = inAnyCase(JSON.parse(text) as { FParaCode: string; FName: string; FValue: unknown }[])
  const valueOf = (value: unknown) =>
    String(value ?? '').trim() && Number.isFinite(Number(value)) ? Number(value) : undefined
  return Object.fromEntries(list.map(({ FParaCode, FName, FValue }) => [FParaCode, { FName, FValue: valueOf(FValue) }]))
}

/** The value of a system parameter, or what counts when the company has given none. */
export const systemParam = (code: number, absent: number): number => useCommon().systemParams[code]?.FValue ?? absent

/** How many decimals a typed price or amount keeps. Without such a parameter it keeps all of them. */
export const typedDecimals = () => (10002 in useCommon().systemParams ? systemParam(10002, 2) : Infinity)
