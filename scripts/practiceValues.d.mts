/**
 * Types objections() for TypeScript; an empty array means no objection.
 */
export function objections(installation: object, practice: object): string[]
