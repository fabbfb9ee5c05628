import { shallowRef, type Ref } from 'vue'

export interface Choices<One> {
  items: Readonly<Ref<One[]>>
  /** Rejects as their request does. */
  loaded: () => Promise<void>
  /** Whether they have come, once that is known. */
  ready: () => Promise<boolean>
}

/** A list that a whole screen shares. Asked for at once, and again when it is needed and hasn't come. */
export function choices<One>(load: (() => Promise<One[] | undefined>) | undefined): Choices<One> {
  const items = shallowRef<One[]>([])
  let asked: Promise<void> | undefined
  const loaded = () =>
    (asked ??= Promise.resolve(load?.()).then(
      (all = []) => void (items.value = all),
      (failure: unknown) => {
        asked = undefined
        throw failure
      },
    ))
  const ready = () =>
    loaded().then(
      () => true,
      () => false,
    )
  void ready()
  return { items, loaded, ready }
}
