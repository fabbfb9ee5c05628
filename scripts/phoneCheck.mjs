import { readdirSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { extname, join } from 'node:path'

/** Ends the command when a file can't be read that Android Studio or Xcode will want to read. */
export async function checkProjects() {
  // Capacitor's own command reads projects with these.
  const ofCapacitor = createRequire(createRequire(import.meta.url).resolve('@capacitor/cli/bin/capacitor'))
  const [xml2js, plist, xcode] = ['xml2js', 'plist', 'xcode'].map((name) => ofCapacitor(name))
  const xml = (file) => xml2js.parseStringPromise(readFileSync(file, 'utf8'))
  const list = (file) => plist.parse(readFileSync(file, 'utf8'))
  const project = (file) => xcode.project(file).parseSync()
  const readers = { '.xml': xml, '.storyboard': xml, '.plist': list, '.xcprivacy': list, '.pbxproj': project }

  for (const folder of ['android/app/src', 'ios/App']) {
    for (const name of readdirSync(folder, { recursive: true })) {
      const file = join(folder, name)
      try {
        await readers[extname(name)]?.(file)
      } catch (fault) {
        console.error(`${file} can't be read: ${fault.message}`)
        process.exit(1)
      }
    }
  }
}
