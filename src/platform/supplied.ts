/** Adds functions that the app uses and the oldest phones lack. It must be the first import of the app. */
function supply(owner: object, name: string, value: unknown): void {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
}

function at<Item>(this: ArrayLike<Item>, position: number): Item | undefined {
  const index = Math.trunc(position) || 0
  return this[index < 0 ? index + this.length : index]
}

supply(Array.prototype, 'at', at)
supply(String.prototype, 'at', at)
supply(Object, 'hasOwn', (object: object, key: PropertyKey) => Object.prototype.hasOwnProperty.call(object, key))

export {}
