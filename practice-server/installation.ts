import { readText } from './read'

interface AccountSet {
  FSaleDBInstName: string
  FAuthenTication: string
  FVerId: string
}

interface Installation {
  accountSets: AccountSet[]
  share: { appId: string; appKey: string; address: string }
}

/** The account sets and the share service of the practice company, as the app is told them. */
export const installation = JSON.parse(readText('installation.json')) as Installation
