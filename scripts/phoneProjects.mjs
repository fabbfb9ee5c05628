import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'

const manifest = 'android/app/src/main/AndroidManifest.xml'
const resources = 'android/app/src/main/res'
const ios = 'ios/App/App'
const project = 'ios/App/App.xcodeproj/project.pbxproj'

/**
 * What the app asks the phone for: the printer's Bluetooth, the camera for pictures and QR codes. Choosing a
 * file and saving into the app's own album need no permission on any Android.
 */
const androidNeeds = [
  '<uses-permission android:name="android.permission.ACCESS_NETWORK_STATE" />',
  '<uses-permission android:name="android.permission.CAMERA" />',
  '<uses-permission android:name="android.permission.BLUETOOTH" android:maxSdkVersion="30" />',
  '<uses-permission android:name="android.permission.BLUETOOTH_ADMIN" android:maxSdkVersion="30" />',
  '<uses-permission android:name="android.permission.ACCESS_COARSE_LOCATION" android:maxSdkVersion="30" />',
  '<uses-permission android:name="android.permission.ACCESS_FINE_LOCATION" android:maxSdkVersion="30" />',
  '<uses-permission android:name="android.permission.BLUETOOTH_SCAN" android:usesPermissionFlags="neverForLocation" />',
  '<uses-permission android:name="android.permission.BLUETOOTH_CONNECT" />',
]
const iosSettings = {
  NSBluetoothAlwaysUsageDescription: '用于连接蓝牙打印机打印单据',
  NSCameraUsageDescription: '用于拍摄货品图片和扫描二维码',
  NSPhotoLibraryUsageDescription: '用于选择货品图片和单据附件',
  NSPhotoLibraryAddUsageDescription: '用于保存图片到相册',
  UIUserInterfaceStyle: 'Light',
}

/** Why the plugins for files and preferences call what Apple wants a reason for. */
const iosReasons = { FileTimestamp: 'C617.1', UserDefaults: 'CA92.1' }

const floor = JSON.parse(readFileSync('scripts/floor/versions.json', 'utf8'))
const { version } = JSON.parse(readFileSync('package.json', 'utf8'))
const [major, minor, patch] = version.split('.').map(Number)
const versionCode = (major * 1000 + minor) * 1000 + patch

/** Brings the generated projects to what the app needs; running it again changes nothing. */
export function adaptProjects() {
  adaptAndroid()
  adaptIos()
  addPrivacyManifest()
}

function adaptAndroid() {
  insert(manifest, androidNeeds, '</manifest>')
  // An upload is held in memory several times over.
  change(manifest, '<application', '<application android:largeHeap="true"')
  // Else the system may push the page up, and leave the bar that saves under the keyboard.
  change(manifest, '<activity', '<activity android:windowSoftInputMode="adjustResize"')
  // Else a change of the text's size starts the page anew, and a typed bill is gone.
  change(manifest, '|density"', '|density|fontScale"')
  // The scanner of QR codes runs from Android 8 on.
  change('android/variables.gradle', /minSdkVersion = \d+/, 'minSdkVersion = 26')
  change('android/app/build.gradle', /versionCode \d+/, `versionCode ${versionCode}`)
  change('android/app/build.gradle', /versionName ".*"/, `versionName "${version}"`)

  writeFileSync(`${resources}/drawable/logo.xml`, logo)
  change(`${resources}/values/ic_launcher_background.xml`, /#\w{6}/, '#004A8D')
  for (const icon of ['ic_launcher', 'ic_launcher_round']) {
    change(`${resources}/mipmap-anydpi-v26/${icon}.xml`, '@mipmap/ic_launcher_foreground', '@drawable/logo')
  }
  const styles = `${resources}/values/styles.xml`
  const blue = '@color/ic_launcher_background'
  change(styles, 'Theme.AppCompat.DayNight.NoActionBar', 'Theme.AppCompat.Light.NoActionBar')
  change(styles, '>@null</item>', `>@null</item>\n        <item name="android:windowBackground">${blue}</item>`)
  change(
    styles,
    '<item name="android:background">@drawable/splash</item>',
    `<item name="windowSplashScreenBackground">${blue}</item>
        <item name="windowSplashScreenAnimatedIcon">@drawable/logo</item>`,
  )
}

function adaptIos() {
  // This package names a folder for tests that it comes without, and Xcode refuses such packages.
  mkdirSync('node_modules/@capacitor-community/file-opener/ios/PluginTests', { recursive: true })
  const info = `${ios}/Info.plist`
  const entries = Object.entries(iosSettings).map(([key, value]) => `<key>${key}</key><string>${value}</string>`)
  insert(info, entries, '</dict>\n</plist>')
  change(info, '<string>en</string>', '<string>zh-Hans</string>')
  change(project, /IPHONEOS_DEPLOYMENT_TARGET = [^;]+/g, `IPHONEOS_DEPLOYMENT_TARGET = ${floor.ios}`)
  change(project, /MARKETING_VERSION = [^;]+/g, `MARKETING_VERSION = ${version}`)
  change(project, /CURRENT_PROJECT_VERSION = [^;]+/g, `CURRENT_PROJECT_VERSION = ${versionCode}`)

  const splashes = ['', '-1', '-2'].map((n) => `Splash.imageset/splash-2732x2732${n}`)
  for (const picture of ['AppIcon.appiconset/AppIcon-512@2x', ...splashes]) {
    copyFileSync('scripts/icon.png', `${ios}/Assets.xcassets/${picture}.png`)
  }
  const launch = `${ios}/Base.lproj/LaunchScreen.storyboard`
  change(launch, 'contentMode="scaleAspectFill"', 'contentMode="center"')
  change(
    launch,
    '<color key="backgroundColor" systemColor="systemBackgroundColor"/>',
    '<color key="backgroundColor" red="0" green="0.2902" blue="0.5529" alpha="1" colorSpace="custom" customColorSpace="sRGB"/>',
  )
}

function addPrivacyManifest() {
  const name = 'PrivacyInfo.xcprivacy'
  const reasons = Object.entries(iosReasons).map(
    ([category, reason]) => `    <dict>
      <key>NSPrivacyAccessedAPIType</key><string>NSPrivacyAccessedAPICategory${category}</string>
      <key>NSPrivacyAccessedAPITypeReasons</key><array><string>${reason}</string></array>
    </dict>`,
  )
  writeFileSync(
    `${ios}/${name}`,
    `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
<dict>
  <key>NSPrivacyTracking</key><false/>
  <key>NSPrivacyAccessedAPITypes</key>
  <array>
${reasons.join('\n')}
  </array>
</dict>
</plist>
`,
  )

  // Xcode packs only what the project lists: it is listed wherever config.xml is, under ids of its own.
  const text = readFileSync(project, 'utf8')
  if (text.includes(name)) return
  const lines = /^.*config\.xml.*\n/gm
  if (text.match(lines)?.length !== 4) throw new Error(`${project} is not laid out as expected`)
  const twin = (line) => line.replaceAll('config.xml', name).replace(/\b([\dA-F]{20})[\dA-F]{4}\b/g, '$1FFFF')
  writeFileSync(
    project,
    text.replace(lines, (line) => line + twin(line)),
  )
}

/** The mark of public/static/login/logo.svg, as Android draws icons. */
const logo = `<vector xmlns:android="http://schemas.android.com/apk/res/android"
    android:width="108dp" android:height="108dp" android:viewportWidth="108" android:viewportHeight="108">
    <group android:translateX="6" android:translateY="5">
        <path android:pathData="M18,40c10,-10 20,-10 30,0s20,10 30,0" android:strokeColor="#FFFFFF"
            android:strokeWidth="7" android:strokeLineCap="round" />
        <path android:pathData="M18,58c10,-10 20,-10 30,0s20,10 30,0" android:strokeColor="#8CC4F5"
            android:strokeWidth="7" android:strokeLineCap="round" />
    </group>
</vector>
`

function insert(file, entries, before) {
  const text = readFileSync(file, 'utf8')
  const missing = entries.filter((entry) => !text.includes(entry)).map((entry) => `    ${entry}\n`)
  change(file, before, missing.join('') + before)
}

function change(file, found, wanted) {
  const text = readFileSync(file, 'utf8')
  if (text.includes(wanted)) return
  if (text.search(found) < 0) {
    throw new Error(`${file} is not laid out as expected: delete android/ and ios/, and they are made anew`)
  }
  writeFileSync(file, text.replace(found, wanted))
}
