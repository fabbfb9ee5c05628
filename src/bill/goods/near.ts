import { onMounted, onUnmounted, ref, type Ref, type ShallowRef } from 'vue'
import { scrollerOf } from '../keypad/reveal'

/** True once a line's card has been within a screen's height of what is in sight. */
export function useNear(element: Readonly<ShallowRef<HTMLElement | null>>): Ref<boolean> {
  const near = ref(false)
  let watcher: IntersectionObserver | undefined
  onMounted(() => {
    // Of the card: what a card out of sight holds is never seen.
    const place = element.value!.closest('.card')!
    watcher = new IntersectionObserver(
      (seen) => {
        near.value = seen.some(({ isIntersecting }) => isIntersecting)
        if (near.value) watcher?.disconnect()
      },
      { root: scrollerOf(place), rootMargin: '100% 0%' },
    )
    watcher.observe(place)
  })
  onUnmounted(() => watcher?.disconnect())
  return near
}
