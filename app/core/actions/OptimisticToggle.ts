import { observable } from 'mobx'
import { failureKind } from '#/core/error/failureKind'
import { createActionLock } from '#/core/press/createActionLock'

interface Rules {
  save: (isOn: boolean) => Promise<unknown>
  /** A gate, or a question: whether the switch may turn. */
  mayTurn?: (isOn: boolean) => Promise<boolean> | boolean
  /** Reads how the switches stand on the server. */
  read?: () => Promise<unknown>
}

/** A switch whose every turn is saved at once; of quick ones the last counts. It turns back when that fails. */
export class OptimisticToggle {
  /** As it is kept. */
  @observable private accessor saved: boolean
  /** As the person wants it, until that is saved. */
  @observable private accessor wanted: boolean | undefined
  private readonly rules: Rules
  private readonly asking = createActionLock()
  private readonly saving = createActionLock()

  constructor(rules: Rules, isOn = false) {
    this.rules = rules
    this.saved = isOn
  }

  get isOn() {
    return this.wanted ?? this.saved
  }
  /** What was read of it does not undo a press. */
  set isOn(isOn) {
    this.saved = isOn
  }

  turn = async (isOn: boolean) => {
    const { mayTurn } = this.rules
    if (mayTurn && !(await this.asking(async () => mayTurn(isOn)))) return
    this.wanted = isOn
    await this.saving(this.save)
  }

  private save = async () => {
    try {
      while (this.isOn !== this.saved) {
        const { isOn } = this
        await this.rules.save(isOn)
        this.saved = isOn
      }
    } catch (failure) {
      // Its answer may be all that was lost: then the server has taken the change.
      if (failureKind(failure) === 'tryAgain') void this.rules.read?.().catch(() => {})
      throw failure
    } finally {
      this.wanted = undefined
    }
  }
}
