import { ask } from '#/core/feedback/ask'
import { ToastService } from '#/core/feedback/Toast'
import { router } from '#/core/router/router'
import { i } from '#/data/I18n'
import type { PublishRemind } from '#contract'

/** True if the user may publish, by the server's `answer`. If not, shows the reason; `open` leads to the remedy. */
export const mayPublish = async (
  answer: PublishRemind | undefined,
  open: (page: string, param?: object) => unknown,
): Promise<boolean> => {
  const { remind = '', toPage, param } = answer ?? {}
  if (!remind && !toPage) return true
  if (!toPage || !router.isScene(toPage)) ToastService.confirm(i('提示'), remind, [i('确定')])
  else if (await ask(remind)) void open(toPage, param)
  return false
}
