import { makeAutoObservable, observableRef } from 'mobx'
import type { ReactNode } from 'react'

interface Asked {
  /** Tells it from the one whose place it has taken. */
  key: number
  node: ReactNode
  /** Nothing when the person gave up. */
  settle: (answer?: unknown) => void
}

/** The one sheet that may stand over the screens. */
class Sheet {
  asked: Asked | undefined = undefined
  /** Answered, and on its way down. */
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
    // What follows may open the next sheet or dialog: this one has to be gone from the screen first.
    setTimeout(() => asked?.settle(answer))
  }
}
export const sheet = new Sheet()
