import { ask } from '#/core/feedback/ask'
import { Nav } from '#/core/nav/Nav'
import { router } from '#/core/router/router'
import { i } from '#/data/I18n'

export const questions = {
  none: async () => true,
  edit: () => ask(i('确定放弃修改吗？')),
  content: () => ask(i('确定放弃编辑的内容吗？')),
  japanese: () => ask(i('入力内容を破棄しますか？'), { title: i('メッセージ'), no: i('いいえ'), yes: i('はい') }),
  conditions: () =>
    ask(i('変更した内容を破棄してよろしいでしょうか？'), {
      title: i('メッセージ'),
      no: i('キャンセル'),
      yes: i('確定'),
    }),
}

export type LeaveQuestion = keyof typeof questions

/**
 * The ways out of a form: at once while `read` gives what it gave at first, else after a question. A screen's model
 * takes `leave` for the header's arrow and `back` for Android's button.
 */
export const leaving = (read: () => unknown, question: LeaveQuestion = 'edit') => {
  const now = () => JSON.stringify(read())
  let first = now()
  const leave = async () => {
    const form = router.routes().at(-1)?.key
    if (now() !== first && !(await questions[question]())) return
    // What was being saved may have closed the form while the question stood.
    if (router.routes().at(-1)?.key === form) Nav.cancel()
  }
  return {
    leave,
    back: () => {
      void leave()
      return true
    },
    /** What the form holds now is what it came with. */
    begin: () => {
      first = now()
    },
  }
}
