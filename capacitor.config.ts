import type { CapacitorConfig } from '@capacitor/cli'
import { webView } from './scripts/floor/versions.json'

const config: CapacitorConfig = {
  appId: 'com.qilan.phone',
  appName: '启澜手机',
  webDir: 'dist',
  backgroundColor: '#004A8D',
  // A debug build would print every call to the phone's side, with passwords, tokens and whole files.
  loggingBehavior: 'none',
  android: { minWebViewVersion: webView },
  plugins: {
    // Data servers expect no calls from web pages, so a download by `fetch` goes through the phone's own HTTP client.
    CapacitorHttp: { enabled: true },
    StatusBar: { overlaysWebView: true, style: 'DARK', backgroundColor: '#004A8D' },
    // The keyboard shortens the page: the first is for iOS, the second for Android, which from 15 on doesn't by itself.
    Keyboard: { resize: 'native', resizeOnFullScreen: true },
  },
}

export default config
