import { fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { Text } from 'react-native'
import type { SwipeAction } from '#/components/SwipeRow/SwipeRow'
import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { PhrasePanel } from './PhrasePanel'
import { Phrases } from './Phrases'

interface Row {
  actions: SwipeAction[]
  onPress: (action: SwipeAction) => void
}
const mockRow = ({ actions, onPress }: Row) =>
  actions.map(action => (
    <Text key={action.id} onPress={() => onPress(action)}>
      {action.title}
    </Text>
  ))
jest.mock('#/components/SwipeRow/SwipeRow', () => ({ SwipeRow: (row: Row) => mockRow(row) }))

test('PhrasePanel: "编辑" opens a phrase for editing, "删除" removes it', async () => {
  appModel.user = { _id: 'me' }
  const opening = jest.spyOn(nav, 'go').mockResolvedValue(undefined)
  const phrases = new Phrases({ list: 'phrases', first: [{ key: '0001', value: '您好' }] })
  await phrases.load()
  await render(<PhrasePanel phrases={phrases} wording={text => text} onChoose={() => {}} />)
  await fireEvent.press(screen.getByText('编辑'))
  expect([opening.mock.calls.length, phrases.common.length]).toEqual([1, 1])
  await fireEvent.press(screen.getByText('删除'))
  await waitFor(() => expect(phrases.common).toEqual([]))
})
