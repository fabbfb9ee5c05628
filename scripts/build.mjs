import { install, runPackage } from './install.mjs'

install()
runPackage('vite/bin/vite.js', ['build'])
