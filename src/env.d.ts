/// <reference types="vite/client" />

declare const __APP_VERSION__: string

/**
 * Types every `.vue` import as a component, since TypeScript can't read such files.
 */
declare module '*.vue' {
  import type { DefineComponent } from 'vue'
  const component: DefineComponent<object, object, unknown>
  export default component
}
