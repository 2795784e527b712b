import { setTimeout as pause } from 'node:timers/promises'
import type { BrowserContext, Page } from 'playwright-core'

/** EXIF orientation of a phone held upright: the photo has to be rotated. */
const TURNED = [0xff, 0xe1, 0, 34, ...Buffer.from('Exif\0\0MM'), 0, 42, 0, 0, 0, 8, 0, 1, 1, 18, 0, 3, 0, 0, 0, 1, 0, 6]

/** Runs in the page. */
const draw = async (photo: number) => {
  const canvas = new OffscreenCanvas(4032, 3024)
  const pen = canvas.getContext('2d')
  for (let spot = 0; pen && spot < 4000; spot++) {
    pen.fillStyle = `hsl(${(photo * 70 + (spot % 90)) % 360} 60% ${30 + ((spot * 7) % 50)}%)`
    pen.fillRect((spot * 37) % 4032, (spot * 53) % 3024, 400, 300)
  }
  const content = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 })
  return new Promise<string>(read => {
    const reader = new FileReader()
    reader.onload = () => read(String(reader.result).split(',')[1] ?? '')
    reader.readAsDataURL(content)
  })
}

/** Different photos with 12 megapixels, like those of phones. */
export const album = async (context: BrowserContext, count: number) => {
  const page = await context.newPage()
  const drawn = await page.evaluate(
    async ([draw, count]) => {
      const one: (photo: number) => Promise<string> = new Function(`return ${draw}`)()
      return Promise.all(Array.from({ length: count }, (_, photo) => one(photo)))
    },
    [String(draw), count] as const,
  )
  await page.close()
  return drawn.map((text, photo) => {
    const content = Buffer.from(text, 'base64')
    const buffer = Buffer.concat([
      content.subarray(0, 2),
      Buffer.from([...TURNED, 0, 0, 0, 0, 0, 0]),
      content.subarray(2),
    ])
    return { name: `IMG_${photo}.jpg`, mimeType: 'image/jpeg', buffer }
  })
}

/** Selects photos in the album that a press opens. */
export const choose = async (page: Page, files: Awaited<ReturnType<typeof album>>, open: () => Promise<unknown>) => {
  const chooser = page.waitForEvent('filechooser')
  await open()
  // Android's question for the permission.
  const allow = page.getByText('开启', { exact: true }).last()
  const isOpen = chooser.then(() => true)
  while (!(await Promise.race([isOpen, pause(100, false)]))) {
    if (await allow.isVisible()) {
      await allow.click()
      break
    }
  }
  await (await chooser).setFiles(files)
}
