import { makeAutoObservable, observableRef } from 'mobx'
import type { ReactNode } from 'react'

interface Asked {
  /** Distinguishes it from the sheet that it has replaced. */
  key: number
  node: ReactNode
  /** Called without a result if the sheet was cancelled. */
  settle: (answer?: unknown) => void
}

/** State of the sheet; there is one at a time. */
class Sheet {
  asked: Asked | undefined = undefined
  /** True while the sheet slides down. */
  isLeaving = false
  private answer: unknown = undefined

  constructor() {
    makeAutoObservable<this, 'answer'>(this, { asked: observableRef, answer: false }, { autoBind: true })
  }

  ask<Answer>(draw: (answer: (value?: Answer) => void) => ReactNode) {
    this.asked?.settle(this.isLeaving ? this.answer : undefined)
    return new Promise<Answer | undefined>(settle => {
      this.isLeaving = false
      const key = (this.asked?.key ?? 0) + 1
      const asked: Asked = { key, node: undefined, settle: value => settle(value as Answer | undefined) }
      asked.node = draw(value => {
        if (this.asked !== asked || this.isLeaving) return
        this.answer = value
        this.isLeaving = true
      })
      this.asked = asked
    })
  }

  gone() {
    const { asked, answer } = this
    this.asked = undefined
    this.isLeaving = false
    // Deferred: the next sheet or dialog can only open when this one has gone.
    setTimeout(() => asked?.settle(answer))
  }
}
export const sheet = new Sheet()
