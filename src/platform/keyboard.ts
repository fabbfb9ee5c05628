/**
 * The phone's keyboard shortens the page (capacitor.config.ts), so a bar at its foot stands above the keys. The
 * system then scrolls to the field being typed at best, and knows nothing of the bars lying over it.
 */
export function keepTypedFieldInSight(): void {
  addEventListener('resize', () => {
    const field = document.activeElement
    if (field?.matches('input, textarea') && isCovered(field)) field.scrollIntoView({ block: 'center' })
  })
}

function isCovered(field: Element): boolean {
  const { left, width, top, bottom } = field.getBoundingClientRect()
  return [top + 1, bottom - 1].some((y) => document.elementFromPoint(left + width / 2, y) !== field)
}
