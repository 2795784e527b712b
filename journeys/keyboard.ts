import type { BrowserContext, Locator, Page } from 'playwright-core'

declare global {
  /** The page gives way to the keyboard, or gets its room back, or is about to. */
  var isKeyboardMoving: boolean | undefined
  var moveKeyboard: (isUp: boolean) => Promise<void>
  /** A field has the cursor. */
  var isWritten: () => boolean
}

/** Runs in the page: the keyboard stands there for as long as a field has the cursor. */
const followCursor = () => {
  const others = ['checkbox', 'radio', 'range', 'file'].map(type => `[type=${type}]`).join()
  globalThis.isWritten = () => document.activeElement?.matches(`textarea, input:not(${others})`) ?? false
  if (self !== top) return
  // A page that is loaded anew may still be as low as the keyboard had left it.
  let isUp: boolean | undefined
  let isMoving = false
  Object.defineProperty(globalThis, 'isKeyboardMoving', { get: () => isMoving || isUp !== isWritten() })
  const look = async () => {
    const { activeElement: field } = document
    if (isUp === isWritten() || isMoving) return
    isMoving = true
    isUp = isWritten()
    await moveKeyboard(isUp)
    // As phones do by themselves.
    if (isUp) field?.scrollIntoView({ block: 'nearest' })
    isMoving = false
  }
  setInterval(look, 50)
}

/** Points that a page keeps beside a keyboard, on small phones and on others. */
const left = (height: number) => Math.max(300, height - 320)

/** The page is only as high as the keyboard leaves it while somebody writes. */
export const giveKeyboard = async (context: BrowserContext, { width, height }: { width: number; height: number }) => {
  await context.exposeBinding('moveKeyboard', ({ page }, isUp: boolean) =>
    page.setViewportSize({ width, height: isUp ? left(height) : height }).catch(() => undefined),
  )
  await context.addInitScript(followCursor)
}

/** So many letters come one by one; what is longer is pasted. */
const TYPED = 4

/** Runs in the page. A field may lose the cursor a moment after a letter has come. */
const keepsCursor = async (frames: number) => {
  for (let at = 0; at < frames || globalThis.isKeyboardMoving; at++) await nextFrame()
  return isWritten()
}

/** Runs in the page. What stands in the field gives way to what is written. */
const mark = (field: Element) => {
  if (field !== document.activeElement) return false
  if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) field.select()
  return true
}

/** Writes into a field as a person does, who has pressed it if it had no cursor. */
export const writeInto = async (field: Locator, text: string, press: () => Promise<void>) => {
  const page: Page = field.page()
  if (!(await field.evaluate(mark))) {
    await press()
    await page.evaluate(keepsCursor, 2)
    if (!(await field.evaluate(mark))) throw new Error(`${field} was pressed, and has no cursor`)
  }
  if (!text) return page.keyboard.press('Delete')
  const letters = [...text]
  const parts = [...letters.slice(0, TYPED), letters.slice(TYPED).join('')].filter(Boolean)
  for (const [at, part] of parts.entries()) {
    if (!(await page.evaluate(keepsCursor, at === 1 ? 3 : 1))) {
      throw new Error(`The keyboard has closed after "${parts.slice(0, at).join('')}" of "${text}": ${field}`)
    }
    await page.keyboard.insertText(part)
  }
}
