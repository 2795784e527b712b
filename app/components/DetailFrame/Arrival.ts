import { observable } from 'mobx'
import { CustomError } from '#/core/error/CustomError'
import { error } from '#/core/ServiceHub'

/** Failures of the line or of the app itself have no words for the person who asked. */
const isSilent = (code: number | string) => [401, 404, 408, 500, 999].includes(Number(code)) || /^E_/.test(String(code))

/** Whether a page's record has come, and what it was that kept it away. */
export class Arrival {
  @observable accessor isThere = false
  @observable accessor hasFailed = false
  /** The server's own words: with them, another try leads nowhere. */
  @observable accessor refusal = ''

  /** Loads the record. One that is there stays when it cannot be loaded anew. */
  async of(load: () => Promise<unknown>) {
    this.hasFailed = false
    try {
      await load()
      this.isThere = true
    } catch (failure) {
      this.hasFailed = true
      const hasWords = failure instanceof CustomError && !isSilent(failure.code)
      this.refusal = hasWords ? String(failure.message) : ''
      // The page itself says why it has nothing to show.
      if (this.isThere || !hasWords) void error.perform(failure)
    }
  }
}
