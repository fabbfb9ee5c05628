/** What is configured when the app is installed: account sets, share service, addresses. */
export interface Installation {
  accountSets: AccountSet[]
  share: { address: string; appId: string; appKey: string }
  privacyPolicy: string
  appStore: string
  filingNumber: string
}

/** One company database; names and spellings are the ERP's. */
export interface AccountSet {
  FAccName: string
  FSaleHost: string
  FSalePort: string
  FSaleDBInstName: string
  FSaleDBName: string
  FVerId: string
  FTitle: string
  FIPHONE_BarMenu: string
  FIPHONE_HideModule: string
  FIPAD_HideModule: string
  /** Empty, or the JSON text of an object. */
  FShareModule: string
  FAuthenTication: string
  FRuiTanIp: string
  FSharePort: string
  FModuleIndex: string
  FSysVerNum: string
}

export let installation: Installation = {
  accountSets: [],
  share: { address: '', appId: '', appKey: '' },
  privacyPolicy: '',
  appStore: '',
  filingNumber: '',
}

/** The file is checked and completed when the app is built or started (scripts/installation.mjs). */
export async function loadInstallation(): Promise<void> {
  installation = (await (await fetch('./installation.json')).json()) as Installation
}
