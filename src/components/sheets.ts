import { h, render, type Component } from 'vue'
import { addLayer } from '@/screens/layers'
import { noAnswer } from '@/utils/failure'
import { toast } from './dialogs'

let coming = false

/** Mounts a sheet over the current screen and gives what it answers; back closes it without an answer. */
export async function openSheet<Answer>(load: () => Promise<{ default: Component }>, props: object) {
  // The second of two quick taps on a field doesn't open a second sheet.
  if (coming) return undefined
  coming = true
  const { default: sheet } = await load()
    .catch((cause: unknown) => {
      console.error('sheet', cause)
      throw noAnswer()
    })
    .finally(() => (coming = false))
  return new Promise<Answer | undefined>((resolve) => {
    const place = document.body.appendChild(document.createElement('div'))
    const close = (answer?: Answer) => {
      removeLayer()
      resolve(answer)
      draw(false)
    }
    const removeLayer = addLayer(() => close())
    const gone = () => {
      render(null, place)
      place.remove()
    }
    const draw = (show: boolean) => render(h(sheet, { ...props, show, onClose: close, onGone: gone }), place)
    draw(true)
  })
}

interface Choices {
  title?: string
  current?: string
}

/** A sheet of entries; gives the position of the chosen one. */
export const chooseOne = async (labels: readonly string[], { title, current }: Choices = {}) =>
  labels.length
    ? openSheet<number>(() => import('./ChoiceSheet.vue'), { labels, title, current })
    : void toast(`没有可选的${title ?? '内容'}`)

interface Days {
  title?: string
  /** YYYY-MM-DD. */
  min: string
  max: string
}

/** A calendar date, YYYY-MM-DD. */
export const chooseDate = (current: string, days: Days) =>
  openSheet<string>(() => import('./DateSheet.vue'), { current, title: '选择日期', ...days })

/** Date and time to the second, YYYY-MM-DD HH:MM:SS. */
export const chooseDateTime = (current: string, days: Days) =>
  openSheet<string>(() => import('./DateTimeSheet.vue'), { current, title: '选择时间', ...days })

interface TextQuestion {
  title: string
  /** Stands above the field. */
  message?: string
  text?: string
  placeholder?: string
  /** The phone's keyboard, if not the one for texts. */
  keys?: 'decimal' | 'text'
}

/** Asks for a short text; undefined when cancelled. */
export const askText = (question: TextQuestion) => openSheet<string>(() => import('./TextDialog.vue'), question)
