import { vi } from 'vitest'
import { createApp, type App } from 'vue'
import { createBill } from '../../src/bill/bill'
import type { BillKind } from '../../src/bill/kinds'
import type { Bill } from '../../src/bill/types'
import { close, open, screens, top, type OpenScreen } from '../../src/screens/stack'
import { screenKey } from '../../src/screens/useScreen'
import { hear } from './answers'
import { turn } from './company'

/** A bill's screen as it is drawn. */
export interface Phone {
  bill: Bill
  page: HTMLElement
  screen: OpenScreen
  app: App
}

/** The test file spies on './bill', which tells the screen's bill. */
export async function openPhone(kind: BillKind, formKey?: string): Promise<Phone> {
  void open(kind.entry, { kind: kind.kind, ...(formKey && { [kind.opensBy]: formKey }) })
  const screen = top()!
  while (!screen.component) await turn()
  const page = document.body.appendChild(document.createElement('main'))
  const app = createApp(screen.component).provide(screenKey, screen)
  app.config.errorHandler = (error) => void (error instanceof Error && hear(`failed: ${error.stack}`))
  app.mount(page)
  return { bill: vi.mocked(createBill).mock.results.at(-1)!.value as Bill, page, screen, app }
}

export function shut({ app, page, screen }: Phone): void {
  app.unmount()
  page.remove()
  while (screens.value.includes(screen)) close()
}

export const textOf = (element: Element | null) => (element?.textContent ?? '').trim().replace(/:$/, '')

/** What stands beside a place that can be tapped, or on it. */
export function nameOf(place: Element): string {
  if (place.closest('td')) return '数量'
  const label = place.closest('label, .field')?.querySelector('span') ?? null
  return textOf(label) || textOf(place) || place.getAttribute('aria-label') || place.getAttribute('placeholder') || ''
}

/** Where something can be tapped or typed now. */
export const placesIn = ({ page }: Phone): HTMLElement[] =>
  [...page.querySelectorAll<HTMLElement>('button, input, [role=button], td[data-at]')].filter(
    (place) => !place.closest('[disabled]') && !place.hasAttribute('readonly'),
  )

/** A field of orders that is only a note on the screen. */
const notStored = '门店'

/** All that the screen shows, whichever panes are open, in a form that two phones can compare. */
export async function read({ page }: Phone): Promise<string[]> {
  const buttons = [...page.querySelectorAll('button')]
  for (const button of buttons) if (textOf(button) === '展开') button.click()
  const panes = buttons.filter((button) => ['常规', '拓展'].includes(textOf(button)))
  const texts = new Set<string>()
  for (const pane of [...panes, panes[0]]) {
    pane?.click()
    await turn()
    const fields = [...page.querySelectorAll('.fields > label')].filter((field) => !field.closest('.card'))
    for (const field of fields) if (nameOf(field) !== notStored) texts.add(shown(field))
  }
  const isSettled = (row: Element) => Number(row.querySelector<HTMLInputElement>('.number')?.value)
  const settled = [...page.querySelectorAll('section > .row')].filter(isSettled)
  // A style whose cells were all emptied comes back with what its own record tells.
  const isEmptied = (line: string) => /数量: (金额|备注)/.test(line)
  const lines = [...page.querySelectorAll('.card'), ...settled].map(shown).filter((line) => !isEmptied(line))
  // A stored discount of 0 opens as none, which is 10.
  return [...texts, ...lines.map((line) => line.replace('折扣: 10', '折扣:')).sort()]
}

/** The same of a company that cuts a wish, has "无" for nothing, and no column for a fax. */
export const asKept = (line: string) =>
  line
    .replaceAll('👗', '??')
    .replaceAll('谢谢老板', '谢谢')
    .replaceAll(' 无', '')
    .replace(/^(传真|联系人).*/, '$1')

/** Neither hints and buttons nor the stock, which moves without the bill. */
const unread = 'small, i, em, footer, aside, fieldset'

export function shown(element: Element): string {
  if (element instanceof HTMLInputElement) return figure(element.value)
  if (element.matches(unread)) return ''
  const parts = [...element.childNodes].map((node) =>
    node instanceof Element ? shown(node) : node instanceof Text ? figure(node.data.trim()) : '',
  )
  return parts.filter(Boolean).join(' ')
}

/** What stands in a place, without its name. */
export const typedIn = (place: Element) => shown(place).replace(nameOf(place), '').replace(/^:/, '').trim()

/** Nothing and 0 are alike, and so are 12.5 and 12.50; the server keeps six decimals. */
const figure = (text: string) =>
  text && Number.isFinite(Number(text)) ? String(Number(Number(text).toFixed(6)) || '') : text
