import { shallowRef, watch, type Ref, type ShallowRef } from 'vue'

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

/** A price that comes while its box is open is replaced by what is typed next. */
export function selectWhatComes(box: Readonly<ShallowRef<HTMLInputElement | null>>, text: Readonly<Ref<string>>): void {
  watch(text, (came) => {
    const { value } = box
    if (value && document.activeElement === value && value.value !== came)
      setTimeout(() => value.value === came && value.select())
  })
}
