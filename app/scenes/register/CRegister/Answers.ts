import { observableRef } from 'mobx'
import type { UserRegisterData } from '#/core/storage/records/UserRegisterData'

/** Form of a page whose fields are stored as they are. */
export class Answers<Given extends UserRegisterData> {
  @observableRef accessor answers: Given

  constructor(answers: Given) {
    this.answers = answers
  }

  change = (fields: Partial<Given>) => {
    this.answers = { ...this.answers, ...fields }
  }
}
