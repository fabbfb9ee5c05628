import { onPhone } from './phone'

/**
 * Calls back at once with whether there is a network, then at every change; returns how to stop. One that leads only to
 * the company's own servers counts too, though Android calls it not connected.
 */
export function watchNetwork(changed: (connected: boolean) => void): () => void {
  if (!onPhone) {
    const tell = () => changed(navigator.onLine)
    tell()
    addEventListener('online', tell)
    addEventListener('offline', tell)
    return () => {
      removeEventListener('online', tell)
      removeEventListener('offline', tell)
    }
  }
  const handle = import('@capacitor/network').then(async ({ Network }) => {
    const tell = ({ connectionType }: { connectionType: string }) => changed(connectionType !== 'none')
    tell(await Network.getStatus())
    return Network.addListener('networkStatusChange', tell)
  })
  return () => void handle.then((listener) => listener.remove())
}
