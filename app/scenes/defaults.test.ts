/** Default values of switches and fields. A new form or setting needs a row in `cases`. */
import { session } from '#/core/state/session'
import { appModel } from '#/core/store/AppModel'
import type { OptimisticToggle } from '#/core/tool'
import { server } from '#/testing/server'
import { ChatSettingModel } from './chat/ChatSetting/ChatSettingModel'
import { NoticeModel } from './person/Notice/NoticeModel'
import { PrivateSettingModel } from './person/PrivateSetting/PrivateSettingModel'
import { SettingGreetModel } from './person/SettingGreet/SettingGreetModel'
import { ItTalentShareSettingModel, ShareSettingModel } from './person/ShareSetting/ShareSettingModel'
import { draftOf as newCase } from './publish/PublishITCase/draft'
import { draftOf as newPosition } from './publish/PublishPosition/draft'
import { registration } from './register/CRegister/registration'
import { draftOf as newEngineer } from './resource/PublishTalent/draft'

/** Paths of all checked, enabled or filled fields. */
const filledIn = (value: unknown, path: string[] = []): string[] => {
  if (typeof value !== 'object' || !value) return value ? [path.join('.')] : []
  return Object.entries(value).flatMap(([field, inner]) => filledIn(inner, [...path, field]))
}
const on = (switches: { [name: string]: OptimisticToggle }) =>
  Object.fromEntries(Object.entries(switches).map(([name, { isOn }]) => [name, isOn]))
const shownBy = async (settings: ShareSettingModel | ItTalentShareSettingModel) => {
  await settings.open()
  return on(Object.fromEntries(settings.rows.map(({ item, toggle }) => [item, toggle])))
}
const notices = async () => {
  const model = new NoticeModel()
  await model.init()
  const { sound, disturb, receiveEmail } = model
  return on({ sound, disturb, receiveEmail })
}

/** Initial state of each form. */
const cases: { [what: string]: [open: () => unknown, ...filledIn: string[]] } = {
  'a new position': [() => newPosition({})],
  'a new IT case': [() => newCase({}), 'workPeriod.immediately', 'workPeriod.perennial', 'to.business', 'to.personal'],
  'a new engineer': [() => newEngineer({}), 'avatar'],
  'the consents of a registration': [
    () => {
      const skills = { work: [], hope: [] }
      const { resumeData } = registration({ user: 'me', list: ['7'], data: {}, isNewMail: false, skills })
      const { agreeSendAttachToB, autoGenerAttachResume } = resumeData
      return { agreeSendAttachToB, autoGenerAttachResume }
    },
  ],
  'shared pictures of an engineer': [() => shownBy(new ItTalentShareSettingModel())],
  'shared pictures of a recruiter': [() => shownBy(new ShareSettingModel())],
  'the automatic greeting': [
    async () => {
      const model = new SettingGreetModel({ mod: 'jobhunt' })
      await model.open()
      return on({ automatic: model.automatic })
    },
  ],
  'the settings of a chat': [
    async () => {
      const model = new ChatSettingModel({ bossName: '', message: { to: 'peer' } })
      await model.init()
      return on({ contact: model.contact })
    },
  ],
  'the notification settings': [notices, 'receiveEmail'],
  'the notification settings without mails': [
    () => {
      server.answers['/api/user/get'] = { _id: 'me', phone: '1', closeReceiveEmail: true }
      return notices()
    },
  ],
  'the notification settings with a sound': [
    () => {
      server.answers['/api/user/get'] = { _id: 'me', phone: '1', setting: { sound: true } }
      return notices()
    },
    'sound',
    'receiveEmail',
  ],
  'a hidden resume': [
    async () => {
      server.answers['/api/resume/get'] = { visible: false }
      const model = new PrivateSettingModel()
      await model.fetch()
      return on({ hidden: model.hidden })
    },
    'hidden',
  ],
}

test.each(Object.entries(cases))('defaults of %s: only expected fields are filled', async (_, [open, ...expected]) => {
  session.cookie = 'mine'
  appModel.user = { _id: 'me', phone: '1', setting: { identity: 'jobhunt' } }
  server.answers['/api/user/get'] = { _id: 'me', phone: '1' }
  expect(filledIn(await open())).toEqual(expected)
})
