import type { BrowserContext, Locator, Page } from 'playwright-core'

declare global {
  /** True while the page's height changes because of the keyboard, or is about to. */
  var isKeyboardMoving: boolean | undefined
  var moveKeyboard: (isUp: boolean) => Promise<void>
  /** True if a text field is focused. */
  var isWritten: () => boolean
}

/** Runs in the page: shows the keyboard while a field is focused. */
const followCursor = () => {
  const others = ['checkbox', 'radio', 'range', 'file'].map(type => `[type=${type}]`).join()
  globalThis.isWritten = () => document.activeElement?.matches(`textarea, input:not(${others})`) ?? false
  if (self !== top) return
  // A reloaded page may still have the height above the keyboard.
  let isUp: boolean | undefined
  let isMoving = false
  Object.defineProperty(globalThis, 'isKeyboardMoving', { get: () => isMoving || isUp !== isWritten() })
  const look = async () => {
    const { activeElement: field } = document
    if (isUp === isWritten() || isMoving) return
    isMoving = true
    isUp = isWritten()
    await moveKeyboard(isUp)
    // Phones scroll to the field by themselves.
    if (isUp) field?.scrollIntoView({ block: 'nearest' })
    isMoving = false
  }
  setInterval(look, 50)
}

/** Height of the page above the keyboard. */
const left = (height: number) => Math.max(300, height - 320)

/** Reduces the page's height while a text field is focused. */
export const simulateKeyboard = async (
  context: BrowserContext,
  { width, height }: { width: number; height: number },
) => {
  await context.exposeBinding('moveKeyboard', ({ page }, isUp: boolean) =>
    page.setViewportSize({ width, height: isUp ? left(height) : height }).catch(() => undefined),
  )
  await context.addInitScript(followCursor)
}

/** Maximum length that is typed letter by letter; longer texts are pasted. */
const TYPED = 4

/** Runs in the page. A field may lose the focus a moment after a letter. */
const keepsCursor = async (frames: number) => {
  for (let at = 0; at < frames || globalThis.isKeyboardMoving; at++) await nextFrame()
  return isWritten()
}

/** Runs in the page. Selects the text, so that typing replaces it. */
const mark = (field: Element) => {
  if (field !== document.activeElement) return false
  if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) field.select()
  return true
}

/** Types into a field, which is pressed first unless it is focused. */
export const typeInto = async (field: Locator, text: string, press: () => Promise<void>) => {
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
