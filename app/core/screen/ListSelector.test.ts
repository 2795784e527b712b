import { flushPromises } from '#/testing/flushPromises'
import { ListSelector } from './ListSelector'

type Kind = 'it' | 'company' | 'full' | 'hourly'

const prerequisite = (isMet: boolean, agrees = false) => {
  const opened: string[] = []
  return {
    opened,
    isMet: async () => isMet,
    offer: async () => {
      opened.push('asked')
      return agrees
    },
    open: () => opened.push('opened'),
  }
}

test.each([
  { name: 'is met', isMet: true, agrees: false, shown: 'full', opened: [] },
  { name: 'is missing, and the user cancels,', isMet: false, agrees: false, shown: 'it', opened: ['asked'] },
  { name: 'is missing, and the user agrees,', isMet: false, agrees: true, shown: 'it', opened: ['asked', 'opened'] },
])('ListSelector.show(): a prerequisite that $name selects $shown', async ({ isMet, agrees, shown, opened }) => {
  const kinds = new ListSelector<Kind>('it')
  const wish = prerequisite(isMet, agrees)
  // The second press of a double tap is ignored.
  await Promise.all([kinds.show('full', wish), kinds.show('full', wish)])
  expect([kinds.kind, wish.opened]).toEqual([shown, opened])
})

test('ListSelector drops a pending prerequisite if another list is chosen', async () => {
  const kinds = new ListSelector<Kind>('it')
  const wish = prerequisite(false)
  void kinds.show('full', wish)
  void kinds.show('company')
  await flushPromises()
  expect([kinds.kind, wish.opened]).toEqual(['company', []])
})

test('ListSelector keeps the former list if two others lack their prerequisites', async () => {
  const kinds = new ListSelector<Kind>('it')
  void kinds.show('full', prerequisite(false))
  void kinds.show('hourly', prerequisite(false))
  await flushPromises()
  expect(kinds.kind).toBe('it')
})
