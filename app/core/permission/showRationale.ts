import { ask } from '#/core/feedback/ask'

/** The app's explanation before the system's permission dialog. */
export const showRationale = (reason: string) => ask(reason, { no: '拒绝', yes: '开启' })
