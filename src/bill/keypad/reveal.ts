import { scrollerOf } from '@/components/near'

/** Scrolls as little as shows a place whole, and as much around it as the next tap or step needs. */
export function reveal(place: HTMLElement | null | undefined): void {
  if (!place) return
  const sideways = place.closest<HTMLElement>('[data-sideways]')
  const { width, height } = place.getBoundingClientRect()
  if (sideways) shift(sideways, 'x', place, width)
  const page = scrollerOf(place.closest('.card') ?? place)
  if (page) shift(page, 'y', place, place.matches('.card') ? 8 : height * 1.25)
}

function shift(box: HTMLElement, axis: 'x' | 'y', place: HTMLElement, wanted: number): void {
  const [start, end] = axis === 'x' ? (['left', 'right'] as const) : (['top', 'bottom'] as const)
  const outer = box.getBoundingClientRect()
  // Only the page has a bar over its start.
  const bar = axis === 'y' ? parseFloat(getComputedStyle(box).scrollPaddingTop) || 0 : 0
  const inner = place.getBoundingClientRect()
  // With more room before it than the page has, the place would be pushed out at the other end.
  const rest = outer[end] - outer[start] - bar - (inner[end] - inner[start])
  const room = Math.min(wanted, Math.max(rest / 2, 0))
  const before = inner[start] - room - outer[start] - bar
  const after = inner[end] + room - outer[end]
  const by = before < 0 ? before : Math.min(Math.max(after, 0), before)
  if (by) box.scrollBy({ [start]: by })
}
