import { equal } from 'node:assert/strict'
import type { Page } from 'playwright-core'
import { back, press, visibleText } from './gestures.ts'
import type { World } from './world.ts'

/** Uploads a file from a computer, with the code shown on the phone. */
export const uploadFromComputer = async (page: Page, { address }: World['service'], name: string) => {
  await press(page, '上传新附件')
  await press(page, '电脑上传')
  const words = (await page.getByText(/^输入验证码.*\w{6}$/).textContent()) ?? ''
  const form = new FormData()
  form.append('code', words.slice(-6))
  form.append('files', new Blob(['%PDF-1.4'], { type: 'application/pdf' }), name)
  equal((await fetch(`${address}/api/file/add`, { method: 'POST', body: form })).ok, true)
  await back(page)
  await visibleText(page, name).waitFor()
}
