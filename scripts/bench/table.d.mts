/*
 * Types benchTable for importers: figures by table, then by name.
 */
import type { Page } from 'playwright-core'

export function benchTable(page: Page): Promise<Record<string, Record<string, number>>>
