/*
 * Gives TypeScript the type of the rule that `lint.mjs` exports as plain JavaScript.
 */
import type { Rule } from 'eslint'

export const floorRule: Rule.RuleModule
