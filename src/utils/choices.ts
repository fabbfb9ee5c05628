import { shallowRef, type Ref } from 'vue'
import { inTime } from './waiting'

export interface Choices<One> {
  items: Readonly<Ref<One[]>>
  /** Rejects as their request does. */
  loaded: () => Promise<void>
  /** Whether they have come, once that is known. */
  ready: () => Promise<boolean>
  /** For a field that can stay empty: ends when they have come or failed, or are late. */
  soon: () => Promise<void>
}

/** A list that a whole screen shares. Asked for at once, and again when it is needed and hasn't come. */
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
