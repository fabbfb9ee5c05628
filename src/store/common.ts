import { defineStore } from 'pinia'

export interface Permission {
  FModuleNum: number
  FRightIndex: number
}

export interface SystemParam {
  FName: string
  FValue: number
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
      this.systemPermissions = permissions
    },
    SET_HIDE_ID_SHOW() {
      this.hideIdShow = !this.hideIdShow
    },
  },
})

/** The value of a system parameter, or what counts when the company has none. */
export const systemParam = (code: number, absent: number): number => useCommon().systemParams[code]?.FValue ?? absent
