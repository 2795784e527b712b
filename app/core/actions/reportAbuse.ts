import { ActionSheet } from '#/core/feedback/ActionSheet'
import { emitter, error, i, j, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { CodeDictionary } from '#/data/CodeDictionary'

/** Kinds of items that can be reported. */
type Reportable =
  | { type: 'position'; boss: string; company: string; position: string }
  | { type: 'company'; company: string }
  | { type: 'boss'; boss: string }
  | { type: 'person'; person: string }

const all = CodeDictionary['3001'].all
/** Reasons that accuse a recruiter. */
const ofRecruiters = ['0003', '0007', '0008']
const ofPeople = all.filter(({ key }) => !ofRecruiters.includes(key))

const blocking = CodeDictionary['3001Extra'].all

/** Reasons offered; those for friends include reasons that also block the person. */
export const reasons = { all, ofPeople, ofFriends: [...ofPeople, ...blocking] }

/** Asks for a reason and sends the report. */
export const reportAbuse = async (item: Reportable, offered = reasons.all, method: 'put' | 'post' = 'put') => {
  const chosen = offered[await ActionSheet.ask([...offered.map(({ value }) => j(value)), i('取消')])]
  if (!chosen) return
  try {
    const data = { ...item, content: chosen.key, user: appModel.user._id }
    await (method === 'put' ? net.put('/api/inform/add', { data }) : net.post('/api/inform/add', { data }))
    toast.show(j('举报成功'))
    // Blocked people disappear from the lists.
    if (blocking.includes(chosen)) {
      for (const name of ['reloadInformation', 'reloadFriends', 'reloadMyFriends'] as const) emitter.emit(name)
    }
  } catch (failure) {
    void error.perform(failure)
  }
}
