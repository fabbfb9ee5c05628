import { shallowRef, type Ref } from 'vue'

export interface Choices<One> {
  items: Readonly<Ref<One[]>>
  /** Once they have come, or have failed to. */
  ready: () => Promise<void>
}

/** A list that a whole screen shares. Asked for at once, and again when it is needed and hasn't come. */
export function choices<One>(load: (() => Promise<One[] | undefined>) | undefined): Choices<One> {
  const items = shallowRef<One[]>([])
  let asked: Promise<void> | undefined
  const ready = () =>
    (asked ??= Promise.resolve(load?.()).then(
      (all = []) => void (items.value = all),
      () => void (asked = undefined),
    ))
  void ready()
  return { items, ready }
}
