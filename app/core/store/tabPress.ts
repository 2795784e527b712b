import { emitter } from '#/core/emitter/Emitter'
import { ask } from '#/core/feedback/ask'
import { askToSignIn } from '#/core/feedback/askToSignIn'
import { Nav } from '#/core/nav/Nav'
import { net } from '#/core/net/NetClient'
import type { TabPress } from '#/core/router/tabPress'
import type { TabKey } from '#/core/router/tabs'
import { state } from '#/core/state/AppState'
import { i } from '#/data/I18n'
import { checkEmployeeBasicInfo } from './jobHunt'
import { checkUserReviewStatus } from './resumeReview'

/** Tabs for people with an account and a name; everybody else is led to what is missing. */
const forMembers = async (enter: () => void) => {
  if (!net.cookie) {
    if (await askToSignIn()) void Nav.go('account')
  } else if (!state.user.name) {
    if (await ask(i('请先完善基本信息后再进行此操作'))) void Nav.go('basicInformation')
  } else enter()
}

const personTabs: { [Key in TabKey]?: (open: () => void) => unknown } = {
  personJobHunt: () => {
    void checkUserReviewStatus()
    return checkEmployeeBasicInfo()
  },
  personProfile: open => {
    void checkUserReviewStatus()
    open()
  },
  personFriends: open =>
    forMembers(() => {
      for (const name of ['reloadUserData', 'reloadFriends', 'reloadInformation'] as const) emitter.emit(name)
      open()
    }),
  personMessage: forMembers,
}

export const onPersonTabPress = ({ key, open }: TabPress) => {
  const press = personTabs[key]
  if (press) press(open)
  else open()
}

export const onCorpgroupTabPress = ({ key, open }: TabPress) => {
  if (key === 'corpRecruit') emitter.emit('reloadRecruitRemind')
  open()
}
