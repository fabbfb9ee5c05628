/*
 * Installs first, then reads the installation, then runs Vite's build.
 */
import { install, runPackage } from './install.mjs'
import { readInstallation } from './installation.mjs'

install()
readInstallation()
runPackage('vite/bin/vite.js', ['build'])
