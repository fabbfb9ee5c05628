/*
 * Lints TypeScript and Vue components by a list in which a later entry overrides an earlier one
 * for the files that both match. Vue files keep the Vue parser, which hands their scripts to the
 * TypeScript parser. The three promise rules need types, hence the project service; the rule of
 * this project itself covers src without its tests.
 */
import ts from 'typescript-eslint'
import vue from 'eslint-plugin-vue'
import { floorRule } from './scripts/floor/lint.mjs'

export default ts.config(
  { ignores: ['dist', 'android', 'ios', 'node_modules'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/essential'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    files: ['**/*.ts', '**/*.vue'],
    languageOptions: {
      parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname, extraFileExtensions: ['.vue'] },
    },
    rules: {
      '@typescript-eslint/await-thenable': 'error',
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-misused-promises': 'error',
    },
  },
  {
    files: ['src/**/*.ts', 'src/**/*.vue'],
    ignores: ['**/*.test.ts'],
    plugins: { phones: { rules: { floor: floorRule } } },
    rules: { 'phones/floor': 'error' },
  },
  {
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      'vue/multi-word-component-names': 'off',
      eqeqeq: 'error',
      'no-console': 'off',
    },
  },
)
