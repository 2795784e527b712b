/** A mutex: one piece of work ends, whether it succeeds or not, before the next begins. */
export const createMutex = () => {
  let last: Promise<unknown> = Promise.resolve()
  return <Result>(work: () => Promise<Result>): Promise<Result> => {
    const turn = last.then(work, work)
    last = turn
    return turn
  }
}
