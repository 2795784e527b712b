/** Makes a line in which one piece of work ends before the next begins, whether it succeeded or not. */
export const queue = () => {
  let last: Promise<unknown> = Promise.resolve()
  return <Result>(work: () => Promise<Result>): Promise<Result> => {
    const turn = last.then(work, work)
    last = turn
    return turn
  }
}
