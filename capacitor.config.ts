import type { CapacitorConfig } from '@capacitor/cli'

const config: CapacitorConfig = {
  appId: 'com.qilan.phone',
  appName: '启澜手机',
  webDir: 'dist',
  backgroundColor: '#004A8D',
  // Older Android web views don't know where the phone's own bars lie over them.
  android: { adjustMarginsForEdgeToEdge: 'auto' },
  plugins: {
    // Data servers expect no calls from web pages, so `fetch` goes through the phone's own HTTP client.
    CapacitorHttp: { enabled: true },
    StatusBar: { overlaysWebView: true, style: 'DARK', backgroundColor: '#004A8D' },
    Keyboard: { resize: 'native' },
  },
}

export default config
