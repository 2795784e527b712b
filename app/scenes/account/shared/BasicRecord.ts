import { pick } from 'es-toolkit/object/pick'
import { pickBy } from 'es-toolkit/object/pickBy'
import { RecordDraft } from '#/core/actions/RecordDraft'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ResumeRecord, ServerUser } from '#contract'

/** A seeker's basic information on the server, in the person's record and in the resume. It is sent only what has changed. */
export class BasicRecord {
  /** The server has told what it holds of the person. */
  isRead = false
  private readonly id = appModel.user._id ?? ''
  private readonly known: Partial<ServerUser>
  private readonly language: ResumeRecord['language']
  private readonly user = new RecordDraft()
  private readonly resume = new RecordDraft()
  /** What the device held as the form opened: the form does not ask for the settings. */
  private readonly held = pick(appModel.user, ['setting'])

  /** Begins with what the form's opener knows. */
  constructor(known: Partial<ServerUser>, language: ResumeRecord['language']) {
    this.known = known
    this.language = language
    this.user.begin(known)
    this.resume.begin({ language })
  }

  /** A form that is given back goes on from what it began with. */
  get toKeep() {
    return [this.user.toKeep, this.resume.toKeep]
  }
  set toKeep([user = [], resume = []]) {
    this.user.toKeep = user
    this.resume.toKeep = resume
  }

  async readUser() {
    const user = await net.get('/api/user/get', { id: this.id }, false)
    // What the server lacks it still has to learn.
    const held = pickBy(this.held, (_, field) => Boolean(user?.[field as keyof typeof this.held]))
    this.user.begin(this.known, { ...pick({ ...user }, ['email', 'hometown']), ...held })
    this.isRead = true
    return user
  }

  async readResume() {
    const resume = await net.get('/api/resume/get', { condition: { user: this.id } }, false)
    this.resume.begin({ language: this.language }, { visaType: resume?.visaType })
    return resume
  }

  /** `resume` says what the resume takes, where there is one and where it is made now. */
  async save(user: Partial<ServerUser>, resume: (isNew: boolean) => Partial<ResumeRecord>) {
    const condition = { user: this.id }
    await net.put('/api/user/update', { id: this.id, data: this.user.changes(user) }, false)
    const found = await net.get('/api/resume/get', { condition }, false)
    if (!found?._id) return void (await net.post('/api/resume/add', { data: { ...resume(true), ...condition } }, false))
    const changes = this.resume.changes(resume(false))
    if (Object.keys(changes).length) await net.put('/api/resume/update', { condition, data: changes }, false)
  }
}
