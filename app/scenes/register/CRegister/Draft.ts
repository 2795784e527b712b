import { omitBy } from 'es-toolkit/object/omitBy'
import { isEmptyObject } from 'es-toolkit/predicate/isEmptyObject'
import { observableRef, reaction } from 'mobx'
import { log } from '#/core/ServiceHub'
import { onDevice } from '#/core/storage/onDevice'
import type { UserRegisterData } from '#/core/storage/records/UserRegisterData'
import { forget } from '#/core/store/forget'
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
    const { owner, ...data } = await onDevice.registration.read()
    if (owner !== undefined && owner !== this.owner) {
      await forget('registration')
      return { data: {} }
    }
    const step = String(await onDevice.registrationStep.read())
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
    this.stopKeeping = reaction(() => form.answers, this.keepPage, { delay: KEEPING_MS })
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
  remove = () => forget('registration').catch(log.error)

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
      await onDevice.registration.write({ ...data, owner: this.owner })
      if (this.confirmed) await onDevice.registrationStep.write(Number(this.confirmed))
    } catch (failure) {
      log.error(failure)
    }
  }
}
