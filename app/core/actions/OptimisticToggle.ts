import { observable } from 'mobx'
import { failureKind } from '#/core/error/failureKind'
import { createActionLock } from '#/core/press/createActionLock'

interface Rules {
  save: (isOn: boolean) => Promise<unknown>
  /** A prerequisite or question before the switch may turn. */
  mayTurn?: (isOn: boolean) => Promise<boolean> | boolean
  /** Reads the settings from the server. */
  read?: () => Promise<unknown>
}

/**
 * A switch that saves each change at once, optimistically. Of quick changes the last one counts; a failure rolls it
 * back.
 */
export class OptimisticToggle {
  /** Saved value. */
  @observable private accessor saved: boolean
  /** Value chosen by the user, until it has been saved. */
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
  /** Values from the server do not override a press that is being saved. */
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
      // Only the reply may be lost: the server may have saved the change.
      if (failureKind(failure) === 'tryAgain') void this.rules.read?.().catch(() => {})
      throw failure
    } finally {
      this.wanted = undefined
    }
  }
}
