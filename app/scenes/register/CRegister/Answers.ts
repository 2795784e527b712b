import { observableRef } from 'mobx'
import type { UserRegisterData } from '#/core/storage/records/UserRegisterData'

/** The form of a page whose fields are answers as they stand. */
export class Answers<Given extends UserRegisterData> {
  @observableRef accessor answers: Given

  constructor(answers: Given) {
    this.answers = answers
  }

  change = (fields: Partial<Given>) => {
    this.answers = { ...this.answers, ...fields }
  }
}
