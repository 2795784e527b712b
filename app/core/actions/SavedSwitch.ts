import { observable } from 'mobx'
import { error } from '#/core/error/error'
import { oneAtATime } from '#/core/tool/oneAtATime'

interface Rules {
  save: (isOn: boolean) => Promise<unknown>
  /** A gate, or a question: whether the switch may turn. */
  mayTurn?: (isOn: boolean) => Promise<boolean> | boolean
}

/** A switch whose every turn is saved at once. It turns back when that fails. */
export class SavedSwitch {
  @observable accessor isOn: boolean
  private readonly rules: Rules
  private readonly once = oneAtATime()

  constructor(rules: Rules, isOn = false) {
    this.rules = rules
    this.isOn = isOn
  }

  turn = (isOn: boolean) =>
    this.once(async () => {
      const { save, mayTurn } = this.rules
      const before = this.isOn
      try {
        if (mayTurn && !(await mayTurn(isOn))) return
        this.isOn = isOn
        await save(isOn)
      } catch (failure) {
        this.isOn = before
        await error.perform(failure)
      }
    })
}
