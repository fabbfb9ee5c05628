import { expect, test } from 'vitest'
import { hideLoading, loading, toast } from './dialogs'

test('a message that took the place of the waiting overlay stays when the overlay is taken away', async () => {
  loading('登录中...')
  await new Promise((resolve) => setTimeout(resolve))
  toast('服务器连接失败')
  hideLoading()
  await new Promise((resolve) => setTimeout(resolve, 400))
  const shown = document.querySelector<HTMLElement>('.van-toast')!
  expect([shown.textContent, shown.style.display]).toEqual(['服务器连接失败', ''])
})
