import { sendPicture } from '@/common/sendPicture'
import { choosePictures } from '@/components/pictures'
import { setValue, valueOf } from '../form'
import type { Field, FieldLook, Form } from '../types'
import { fromColumn } from './fromColumn'
import PictureSlots from './PictureSlots.vue'

interface Slots {
  /** Slots without titles fill from the left, and their heading counts them. */
  slots: readonly { from: string; title?: string }[]
  /** The formats that are sent as they are. A picture in any other is sent as JPEG. */
  formats?: readonly string[]
}

/**
 * The value is the stored file name of each slot: empty where a picture was removed, null where there never was one,
 * and undefined where the reply lacks the column.
 */
export interface PictureField extends Field<readonly (string | null | undefined)[]>, Slots {}

export const pictures = (declared: FieldLook & Slots): PictureField => ({
  view: PictureSlots,
  blank: declared.slots.map(() => null),
  read: (stored) => declared.slots.map(({ from }) => fromColumn(from, (file) => (file ? String(file) : null))(stored)),
  plain: (files) => files.map((file) => file ?? ''),
  respelled: true,
  ...declared,
})

export function setPicture(form: Form, field: PictureField, slot: number, file: string): void {
  const files = valueOf(form, field).map((other, at) => (at === slot ? file : other))
  setValue(form, field, files)
}

/** A slot shows a picture only once the server has it. */
export async function addPicture(form: Form, field: PictureField, slot: number): Promise<void> {
  const [photo] = await choosePictures()
  if (!photo) return
  const stored = await sendPicture(photo, { wait: '图片上传中...', formats: field.formats })
  if (stored) setPicture(form, field, slot, stored.file)
}
