import { ask } from '#/core/feedback/ask'

/** The app's own word before the system asks for a permission. */
export const showRationale = (reason: string) => ask(reason, { no: '拒绝', yes: '开启' })
