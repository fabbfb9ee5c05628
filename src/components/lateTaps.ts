/** Milliseconds without a tap after which the next one is meant for what it hits. */
const pause = 300

/** Something has just closed under the finger: further quick taps were meant for it, not for what lies below. */
export function catchLateTaps(): void {
  const shield = document.body.appendChild(document.createElement('div'))
  shield.style.cssText = 'position:fixed;top:0;right:0;bottom:0;left:0;z-index:100000'
  const lift = () => setTimeout(() => shield.remove(), pause)
  let timer = lift()
  shield.addEventListener('pointerdown', () => {
    clearTimeout(timer)
    timer = lift()
  })
}
