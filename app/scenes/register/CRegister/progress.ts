import { CONST } from '#/core/ServiceHub'
import { removeStored, stored } from '#/core/storage/stored'
import { isStep, type Step } from './steps'
import type { UserRegisterData } from './UserRegisterData'

const KEYS: string[] = [CONST.KEY_C_REGISTER_STEP, CONST.KEY_C_REGISTER_USER]
const storedStep = stored<number | string>(CONST.KEY_C_REGISTER_STEP, () => '')
/** With the answers lies whose they are: the next person at the phone does not go on with them. */
const storedUser = stored<(UserRegisterData & { owner?: string }) | null>(CONST.KEY_C_REGISTER_USER, () => null)

/** How far a person has come, kept on the device until the registration. */
export const progressOf = (owner: string) => ({
  async read(): Promise<{ step?: Step; data: UserRegisterData }> {
    const { owner: whose, ...data } = (await storedUser.read()) ?? {}
    if (whose !== owner) {
      await removeStored(key => KEYS.includes(key))
      return { data: {} }
    }
    const step = String(await storedStep.read())
    return { step: isStep(step) ? step : undefined, data }
  },
  /** Keeps the answers and, of a page that was confirmed, its step. */
  async keep(data: UserRegisterData, step?: Step) {
    await storedUser.write({ ...data, owner })
    if (step) await storedStep.write(Number(step))
  },
  remove: () => removeStored(key => KEYS.includes(key)),
})
