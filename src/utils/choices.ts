import { shallowRef, type Ref } from 'vue'
import { inTime } from './waiting'

export interface Choices<One> {
  items: Readonly<Ref<One[]>>
  /** Rejects when their request fails. */
  loaded: () => Promise<void>
  /** Resolves with whether they have come. */
  ready: () => Promise<boolean>
  /** For a field that can stay empty: resolves when they have come or failed, or take too long. */
  soon: () => Promise<void>
}

/** A list that a whole screen shares. It is asked for at once; if that fails, again whenever it is needed. */
export function choices<One>(load: (() => Promise<One[] | undefined>) | undefined): Choices<One> {
  const items = shallowRef<One[]>([])
  let asked: Promise<void> | undefined
  let waited: Promise<void> | undefined
  function loaded(): Promise<void> {
    if (!asked) {
      asked = Promise.resolve(load?.()).then(
        (all = []) => void (items.value = all),
        (failure: unknown) => {
          asked = undefined
          throw failure
        },
      )
      waited = inTime(asked)
    }
    return asked
  }
  const ready = () =>
    loaded().then(
      () => true,
      () => false,
    )
  async function soon(): Promise<void> {
    void ready()
    await waited
  }
  void ready()
  return { items, loaded, ready, soon }
}
