import { readText } from '../read'
import type { Books } from './books'

/** The chain from plan to receipt. It comes last: what was cut, issued and sewn follows from what the bills received. */
export function fillProduction(books: Books): void {
  books.writer.run(readText('seed/production.sql'))

  // One style is planned and not yet cut.
  const { key: FMaterialKey, colors } = books.base.rareStyles.at(-1)!
  const plan = { FStep: 'plan', FOrganKey: books.place('一号车间'), FFormDate: `${books.date(3)} 09:00:00`, FNum: 40 }
  for (const FColorKey of colors) {
    for (const FSizeKey of books.base.sizes)
      books.writer.add('mak_Work', { ...plan, FMaterialKey, FColorKey, FSizeKey })
  }
}
