/*
 * Adds the app's permissions to the generated Android manifest and the iOS Info.plist by editing
 * their text. Both go through insert(), which leaves out what a file already holds and puts the
 * rest before a marker. The paths are relative, so it must run in the project's root, after both
 * projects have been generated.
 */
import { readFileSync, writeFileSync } from 'node:fs'

const android = 'android/app/src/main/AndroidManifest.xml'
const ios = 'ios/App/App/Info.plist'

/** What the app asks the phone for: the printer's Bluetooth, the camera for pictures and QR codes. */
const androidPermissions = [
  '<uses-permission android:name="android.permission.ACCESS_NETWORK_STATE" />',
  '<uses-permission android:name="android.permission.CAMERA" />',
  '<uses-permission android:name="android.permission.READ_EXTERNAL_STORAGE" android:maxSdkVersion="29" />',
  '<uses-permission android:name="android.permission.WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29" />',
  '<uses-permission android:name="android.permission.BLUETOOTH" android:maxSdkVersion="30" />',
  '<uses-permission android:name="android.permission.BLUETOOTH_ADMIN" android:maxSdkVersion="30" />',
  '<uses-permission android:name="android.permission.ACCESS_FINE_LOCATION" android:maxSdkVersion="30" />',
  '<uses-permission android:name="android.permission.BLUETOOTH_SCAN" android:usesPermissionFlags="neverForLocation" />',
  '<uses-permission android:name="android.permission.BLUETOOTH_CONNECT" />',
]
/**
 * iOS shows these texts when it asks the user, and ends an app that uses the camera without one.
 */
const iosReasons = {
  NSBluetoothAlwaysUsageDescription: '用于连接蓝牙打印机打印单据',
  NSCameraUsageDescription: '用于拍摄货品图片和扫描二维码',
  NSPhotoLibraryUsageDescription: '用于选择货品图片和单据附件',
  NSPhotoLibraryAddUsageDescription: '用于保存图片到相册',
}

/** Writes the permissions into the generated projects; running it again adds nothing. */
export function permit() {
  insert(android, androidPermissions, '</manifest>')
  // Android 10 keeps pictures out of the album without it.
  insert(android, ['android:requestLegacyExternalStorage="true"'], 'android:allowBackup')
  // Key and text form one entry, so they are looked for and added together.
  const entries = Object.entries(iosReasons).map(([key, reason]) => `<key>${key}</key><string>${reason}</string>`)
  // The marker spans two lines to meet the outermost dict, not one nested in it.
  insert(ios, entries, '</dict>\n</plist>')
}

function insert(file, entries, before) {
  const text = readFileSync(file, 'utf8')
  const missing = entries.filter((entry) => !text.includes(entry))
  const at = text.lastIndexOf(before)
  // Thrown before anything is written, so an unexpected file stays as it was.
  if (at < 0) throw new Error(`${file} is not laid out as expected`)
  writeFileSync(file, text.slice(0, at) + missing.map((entry) => `    ${entry}\n`).join('') + text.slice(at))
}
