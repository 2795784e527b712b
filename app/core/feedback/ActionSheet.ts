import { action, observable } from 'mobx'
import { i } from '#/data/I18n'
import { systemSheet } from '#/platform/sheet'

/** An open sheet of options, the last of which cancels. */
export interface Choice {
  readonly key: number
  readonly options: readonly string[]
  /** True while the sheet slides down. */
  isLeaving: boolean
  choose: (index: number) => void
  cancel: () => void
  /** Called when the sheet has slid down. */
  gone: () => void
}

/** The open sheet, above those that are still sliding down. */
export const choices = observable.array<Choice>()

let count = 0
const open = action((options: readonly string[], answer: (index: number) => void) => {
  for (const former of choices) former.cancel()
  const choice: Choice = observable({
    key: count++,
    options,
    isLeaving: false,
    choose: action((index: number) => {
      if (choice.isLeaving) return
      choice.isLeaving = true
      // Not after the animation: browsers only open an album or a file right after the press.
      setTimeout(answer, 0, index)
    }),
    cancel: () => choice.choose(options.length - 1),
    gone: () => void choices.remove(choice),
  })
  choices.push(choice)
})

interface Way {
  text: string
  go: () => unknown
}

export const ActionSheet = {
  /** Shows a sheet whose last option cancels; resolves with the index of the chosen one. */
  ask: (options: string[]) => systemSheet?.(options) ?? new Promise<number>(answer => open(options, answer)),
  /** Shows a sheet of actions and runs the chosen one. */
  async offer(ways: readonly Way[], no = i('取消')): Promise<void> {
    const chosen = await ActionSheet.ask([...ways.map(({ text }) => text), no])
    await ways[chosen]?.go()
  },
}
