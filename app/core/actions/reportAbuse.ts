import { ActionSheet } from '#/core/feedback/ActionSheet'
import { emitter, error, i, j, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { CodeDictionary } from '#/data/CodeDictionary'

/** What can be reported. */
type Reportable =
  | { type: 'position'; boss: string; company: string; position: string }
  | { type: 'company'; company: string }
  | { type: 'boss'; boss: string }
  | { type: 'person'; person: string }

const all = CodeDictionary['3001'].all
/** These accuse a recruiter. */
const ofRecruiters = ['0003', '0007', '0008']
const ofPeople = all.filter(({ key }) => !ofRecruiters.includes(key))

const blocking = CodeDictionary['3001Extra'].all

/** The reasons that are offered; whoever meets people among friends may also block them by one. */
export const reasons = { all, ofPeople, ofFriends: [...ofPeople, ...blocking] }

/** Asks for the reason and sends the report. */
export const reportAbuse = async (item: Reportable, offered = reasons.all, method: 'put' | 'post' = 'put') => {
  const chosen = offered[await ActionSheet.ask([...offered.map(({ value }) => j(value)), i('取消')])]
  if (!chosen) return
  try {
    const data = { ...item, content: chosen.key, user: appModel.user._id }
    await (method === 'put' ? net.put('/api/inform/add', { data }) : net.post('/api/inform/add', { data }))
    toast.show(j('举报成功'))
    // Whoever is blocked stands in none of these lists any more.
    if (blocking.includes(chosen)) {
      for (const name of ['reloadInformation', 'reloadFriends', 'reloadMyFriends'] as const) emitter.emit(name)
    }
  } catch (failure) {
    void error.perform(failure)
  }
}
