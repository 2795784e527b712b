import { nav } from '#/core/ServiceHub'

/** A list of what a person has marked. */
export interface MarkedList {
  data: { changeMark: boolean }
  /** Each change makes it load anew. */
  setChangeMark(changed: boolean): void
}

/** Goes back from what can be marked; the list it was opened from hears when it no longer belongs there. */
export const leaveMarked = (isMarked: boolean, list?: MarkedList) => {
  if (list && !isMarked) list.setChangeMark(!list.data.changeMark)
  nav.cancel()
}
