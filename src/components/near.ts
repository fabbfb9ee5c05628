import { onMounted, onUnmounted, ref, type Ref, type ShallowRef } from 'vue'

export function scrollerOf(place: Element): HTMLElement | undefined {
  for (let box = place.parentElement; box; box = box.parentElement) {
    if (/auto|scroll/.test(getComputedStyle(box).overflowY)) return box
  }
  return undefined
}

/** Becomes true when a part of a long page comes near what is in sight, closer than `margin`, and stays so. */
export function useNear(element: Readonly<ShallowRef<HTMLElement | null>>, margin = '100%'): Ref<boolean> {
  const near = ref(false)
  let watcher: IntersectionObserver | undefined
  onMounted(() => {
    // The browser lays out no content of cards that are out of sight, so the card is watched instead.
    const place = element.value!.closest('.card') ?? element.value!
    watcher = new IntersectionObserver(
      (seen) => {
        near.value = seen.some(({ isIntersecting }) => isIntersecting)
        if (near.value) watcher?.disconnect()
      },
      { root: scrollerOf(place), rootMargin: `${margin} 0%` },
    )
    watcher.observe(place)
  })
  onUnmounted(() => watcher?.disconnect())
  return near
}
