import { follow } from './history'

/** What lies over the current screen: sheets, pop-ups, messages. Back closes the uppermost first. */
const layers: (() => void)[] = []

/** Returns what to call when the layer has closed. */
export function addLayer(close: () => void): () => void {
  layers.push(close)
  follow({ layers: layers.length })
  return () => {
    const at = layers.indexOf(close)
    if (at >= 0) layers.splice(at, 1)
    follow({ layers: layers.length })
  }
}

export const topLayer = () => layers.at(-1)

/** Returns a function that says whether another layer has opened since. Layers that have only closed don't count. */
export function watchLayers(): () => boolean {
  const before = [...layers]
  return () => layers.some((layer) => !before.includes(layer))
}
