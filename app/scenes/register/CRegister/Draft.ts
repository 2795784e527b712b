import { omitBy } from 'es-toolkit/object/omitBy'
import { isEmptyObject } from 'es-toolkit/predicate/isEmptyObject'
import { observableRef, reaction } from 'mobx'
import { log } from '#/core/ServiceHub'
import { deviceStore } from '#/core/storage/deviceStore'
import type { UserRegisterData } from '#/core/storage/records/UserRegisterData'
import { clearUserData } from '#/core/store/clearUserData'
import { phone } from '#/platform/phone'
import { isStep, type Step } from './steps'
import type { StepForm } from './wizardPage'

/** A debounce: what is written on a page is kept once nothing has changed for that long. */
const KEEPING_MS = 1000

/** An earlier version kept what nobody had answered as `{}` or null. */
const isUnanswered = (value: unknown) => value === null || isEmptyObject(value)

/** An unfinished registration. It is kept on the device, so that the next start goes on with it. */
export class Draft {
  /** All answers, but for those that only the shown page has. */
  @observableRef accessor data: UserRegisterData = {}
  /** The step that was confirmed last: the next start goes on there. */
  private confirmed?: Step
  private page?: { step: Step; form: StepForm }
  private stopKeeping = () => {}
  private readonly owner: string

  constructor(owner: string) {
    this.owner = owner
  }

  /** What is another person's is forgotten; what names nobody was left by an earlier version. */
  async read(): Promise<{ step?: Step; data: UserRegisterData }> {
    const { owner, ...data } = await deviceStore.registration.read()
    if (owner !== undefined && owner !== this.owner) {
      await clearUserData('registration')
      return { data: {} }
    }
    const step = String(await deviceStore.registrationStep.read())
    this.confirmed = isStep(step) ? step : undefined
    return { step: this.confirmed, data: omitBy(data, isUnanswered) }
  }

  /** Takes over all answers at once, and keeps them; with a step where its page was confirmed. */
  async take(data: UserRegisterData, confirmed?: Step) {
    this.stopKeeping()
    this.data = data
    this.confirmed = confirmed ?? this.confirmed
    await this.keep(data)
  }

  /** From now on this page shows. What is written there is kept, too, though nobody has confirmed it. */
  show(step: Step, form: StepForm) {
    this.close()
    this.page = { step, form }
    const stop = reaction(() => form.answers, this.keepPage, { delay: KEEPING_MS })
    // Whoever leaves right after a word has written that, too.
    const leaving = phone.onActivity(activity => activity !== 'active' && this.keepPage())
    this.stopKeeping = () => {
      stop()
      leaving.remove()
    }
  }

  /** The page is left without being confirmed: whoever only looks back finds what they have written. */
  leavePage() {
    this.data = this.keepPage()
    this.close()
  }

  close() {
    this.stopKeeping()
    this.page = undefined
  }

  /** At the end of the registration. */
  remove = () => clearUserData('registration').catch(log.error)

  private keepPage = () => {
    const { step, form } = this.page ?? {}
    const data = { ...this.data, ...form?.answers }
    // The next start does not go past a page that is no longer whole.
    if (form?.valid === false && Number(step) < Number(this.confirmed)) this.confirmed = step
    void this.keep(data)
    return data
  }

  /** What cannot be kept on the device is still here, and goes out at the end. */
  private async keep(data: UserRegisterData) {
    try {
      await deviceStore.registration.write({ ...data, owner: this.owner })
      if (this.confirmed) await deviceStore.registrationStep.write(Number(this.confirmed))
    } catch (failure) {
      log.error(failure)
    }
  }
}
