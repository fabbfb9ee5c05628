export interface Member {
  owner: string
  name: string
  /** It stands on the browser's class, not on its objects, which may have an older one of that name. */
  onClass?: boolean
}

export const oldestPhones: string
export const missingMembers: Member[]
export const lacksInStyles: Record<
  'rule' | 'selector' | 'property' | 'function' | 'unit',
  (name: string) => boolean
> & {
  keyword: (property: string, word: string) => boolean
}
