import { delay } from 'es-toolkit/promise/delay'
import { observable } from 'mobx'
import { router } from '#/core/router/router'
import { abandonContent, contentRendered } from '#/core/utils/startPhases'
import { waitBriefly } from '#/core/utils/waitBriefly'

/** Maximum time that the former page stays: after it the new one shows without content, but with a back button. */
const PAGE_TIMEOUT_MS = 1000

const shownPage = () => router.routes().at(-1)?.key

/** Key of an opened page that still waits for its first content, behind the former page. */
export const comingPage = observable.box<string | undefined>()

router.onChange(() => {
  const page = comingPage.get()
  if (!page || router.routes().some(({ key }) => key === page)) return
  comingPage.set(undefined)
  abandonContent()
})

export const pageContent = async () => {
  const page = shownPage()
  comingPage.set(page)
  await Promise.race([contentRendered(), delay(PAGE_TIMEOUT_MS)])
  // In the next task, as the sign goes together with the former page, not before it.
  setTimeout(() => comingPage.get() === page && comingPage.set(undefined))
}

/** Tabs wait without a sign, so that the next one can be pressed. */
export const tabContent = () => waitBriefly(contentRendered())
