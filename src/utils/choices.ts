import { shallowRef, type Ref } from 'vue'

export interface Choices<One> {
  items: Readonly<Ref<One[]>>
  /** Whether they have come, once that is known. */
  ready: () => Promise<boolean>
}

/** A list that a whole screen shares. Asked for at once, and again when it is needed and hasn't come. */
export function choices<One>(load: (() => Promise<One[] | undefined>) | undefined): Choices<One> {
  const items = shallowRef<One[]>([])
  let asked: Promise<boolean> | undefined
  const ready = () =>
    (asked ??= Promise.resolve(load?.()).then(
      (all = []) => {
        items.value = all
        return true
      },
      () => {
        asked = undefined
        return false
      },
    ))
  void ready()
  return { items, ready }
}

/** Fails as a request does when the list hasn't come. */
export async function whenThere(list: Choices<unknown>): Promise<void> {
  if (!(await list.ready())) throw '请求失败'
}
