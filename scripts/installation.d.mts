/*
 * Types `installation.mjs` for TypeScript; parsing throws on a faulty file, while reading ends the
 * process.
 */
import type { Installation } from '../src/platform/installation'

export const practice: Installation
export function readInstallation(): Installation
export function parseInstallation(bytes: Uint8Array): Installation
export function objections(installation: Installation): string[]
