import { onPhone } from './phone'

/** Reads a QR code with the camera; rejects when there is no camera or the user gives up. */
export async function scanQrCode(): Promise<string> {
  if (!onPhone) await prepareBrowser()
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import('@capacitor/barcode-scanner')
  const { ScanResult } = await CapacitorBarcodeScanner.scanBarcode({ hint: CapacitorBarcodeScannerTypeHint.QR_CODE })
  return ScanResult
}

/** Gives up the scan; a phone's own scanner knows the back key itself. */
export const stopScanning = () => document.getElementById('cap-os-barcode-scanner-close-button')?.click()

async function prepareBrowser(): Promise<void> {
  await import('./scanner.css')
  // Without a camera the scanner would stay open for ever.
  const stream = await navigator.mediaDevices.getUserMedia({ video: true })
  stream.getTracks().forEach((track) => track.stop())
}
