import { observable } from 'mobx'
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

/** How a screen is left: what its model offers as `exit` the header's arrow, Android's button and an iPhone's swipe take. */
export interface LeaveGuard {
  /** The person wants to go. */
  leave: () => unknown
  /** Closing the screen alone would not do now. A swipe does nothing else, so it is held. */
  readonly isHeld: boolean
  /** The person has filled in what would be lost. */
  readonly isChanged?: boolean
}

/** Whoever is being asked has second thoughts: a form that waits to go out does not do so meanwhile, nor after a yes. */
class Doubt {
  @observable accessor isAsked = false
  /** How often the person has left. */
  @observable accessor left = 0
}
export const discardPrompt = new Doubt()

/** Asks whether what would be lost may go. What was being saved may have closed the form while the question stood. */
export const confirmDiscard = async (question: LeaveQuestion) => {
  const form = router.routes().at(-1)?.key
  discardPrompt.isAsked = true
  try {
    const mayGo = (await questions[question]()) && router.routes().at(-1)?.key === form
    if (mayGo) discardPrompt.left++
    return mayGo
  } finally {
    discardPrompt.isAsked = false
  }
}

/** Asks before unsaved changes are lost: a form closes at once while `read` gives what it gave at first. */
export const guardUnsavedChanges = (read: () => unknown, question: LeaveQuestion = 'edit') => {
  const now = () => JSON.stringify(read())
  const first = observable.box(now())
  const isChanged = () => question !== 'none' && now() !== first.get()
  return {
    get isHeld() {
      return isChanged()
    },
    get isChanged() {
      return isChanged()
    },
    leave: async () => {
      if (!isChanged() || (await confirmDiscard(question))) Nav.cancel()
    },
    /** What the form holds now is what it came with. */
    begin: () => first.set(now()),
  } satisfies LeaveGuard & { begin: () => void }
}
