/*
 * Installs the packages first, since Prettier runs from them, then rewrites the project's files in
 * place.
 */
import { install, runPackage } from './install.mjs'

install()
runPackage('prettier/bin/prettier.cjs', ['--write', '--log-level', 'warn', '.'])
