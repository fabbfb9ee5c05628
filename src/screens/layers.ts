/** What lies over the current screen: sheets, pop-ups, messages. Back closes the uppermost first. */
const layers: (() => void)[] = []

/** Returns what to call when the layer has closed. */
export function addLayer(close: () => void): () => void {
  layers.push(close)
  return () => {
    const at = layers.indexOf(close)
    if (at >= 0) layers.splice(at, 1)
  }
}

export const topLayer = () => layers.at(-1)
