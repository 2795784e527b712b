import { fireEvent, render, screen } from '@testing-library/react-native'
import { server } from '#/testing/server'
import { CaseList } from './CaseList'

require('@shopify/flash-list/jestSetup')

test('CaseList marks the chosen sort order', async () => {
  server.answers['/api/position/itRecommendList'] = () => ({ items: [], totalItems: 0, options: {} })
  await render(<CaseList mod="itcase" categoryName="X" showFilter itFilter={{}} />)
  const order = () => screen.getByRole('button', { name: 'お薦め' })
  await fireEvent.press(order())
  expect(order()).toBeSelected()
})
