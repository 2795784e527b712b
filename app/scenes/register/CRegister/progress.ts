import { onDevice } from '#/core/storage/onDevice'
import { forget } from '#/core/store/forget'
import { isStep, type Step } from './steps'
import type { UserRegisterData } from './UserRegisterData'

/** How far a person has come, kept on the device until the registration. */
export const progressOf = (owner: string) => ({
  /** What is another person's is forgotten; what names nobody was left by an earlier version. */
  async read(): Promise<{ step?: Step; data: UserRegisterData }> {
    const { owner: whose, ...data } = await onDevice.registration.read()
    if (whose !== undefined && whose !== owner) {
      await forget('registration')
      return { data: {} }
    }
    const step = String(await onDevice.registrationStep.read())
    return { step: isStep(step) ? step : undefined, data }
  },
  /** Keeps the answers and, of a page that was confirmed, its step. */
  async keep(data: UserRegisterData, step?: Step) {
    await onDevice.registration.write({ ...data, owner })
    if (step) await onDevice.registrationStep.write(Number(step))
  },
  remove: () => forget('registration'),
})
