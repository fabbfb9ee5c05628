import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

const folder = dirname(fileURLToPath(import.meta.url))

/** A file of this folder, wherever the process was started. */
export const readText = (name: string): string => readFileSync(join(folder, name), 'utf8')

export const sqlFiles = (): string[] => readdirSync(join(folder, 'sql')).filter((file) => file.endsWith('.sql'))
