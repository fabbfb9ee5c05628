import { shallowRef } from 'vue'

/**
 * What the user has typed into a place stands there until he leaves it, while the line already holds the number that will
 * be saved, with fewer decimals perhaps. When the line holds another one since, such as a price that has come, that shows.
 */
export function ownText<Target>(heldIn: (target: Target) => string) {
  const own = shallowRef({ text: '', held: '' })

  function text(target: Target): string {
    const held = heldIn(target)
    return held === own.value.held ? own.value.text : held
  }

  return { own, text }
}
