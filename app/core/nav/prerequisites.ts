import { error } from '#/core/error/error'
import { ask } from '#/core/feedback/ask'
import { askToSignIn } from '#/core/feedback/askToSignIn'
import { net } from '#/core/net/NetClient'
import { openForResult } from '#/core/router/openForResult'
import { state } from '#/core/state/AppState'
import { i } from '#/data/I18n'

/** Something that a person has to have first, for an action or for a scene. */
export interface Prerequisite {
  isMet: () => unknown
  /** Tells whoever lacks it; whether they want to see to it now. */
  offer: () => Promise<boolean>
  /** Leads to where they do. */
  open: () => unknown
}

/** What became of somebody before a row of gates; "elsewhere": on the way to complete what is missing. */
type Passage = 'through' | 'refused' | 'elsewhere'

/** Goes through the gates one by one. Whoever has left the screen while the server was asked gets no question any more. */
export const pass = async (gates: readonly Prerequisite[], isStill = () => true): Promise<Passage> => {
  for (const { isMet, offer, open } of gates) {
    if (await isMet()) continue
    if (!isStill()) return 'elsewhere'
    if (!(await offer())) return 'refused'
    void open()
    return 'elsewhere'
  }
  return 'through'
}

/** Whether an action may go on. Who is sent to complete something presses again on coming back. */
export const ensurePrerequisites = async (...gates: Prerequisite[]) => {
  try {
    return (await pass(gates)) === 'through'
  } catch (failure) {
    void error.perform(failure)
    return false
  }
}

const completeFirst = (words: string) => () => ask(i(words))

export const prerequisites = {
  account: (open: Prerequisite['open'] = () => openForResult('account', { reset: false })): Prerequisite => ({
    isMet: () => net.cookie,
    offer: askToSignIn,
    open,
  }),

  name: (open: Prerequisite['open'] = () => openForResult('basicInformation')): Prerequisite => ({
    isMet: () => state.user.name,
    offer: completeFirst('请先完善基本信息后再进行此操作'),
    open,
  }),

  /** With `anew` the server is asked also about a history that is known to be there. */
  itHistory: (open: Prerequisite['open'], anew = false): Prerequisite => ({
    async isMet() {
      const { _id: user, isItHistoryComplete } = state.user
      if (isItHistoryComplete && !anew) return true
      const { itHistory } = await net.get('/api/resume/get', { condition: { user } })
      return isItHistoryComplete || itHistory?.workStartTime
    },
    offer: completeFirst('请先完善IT履历后再进行此操作'),
    open,
  }),
}
