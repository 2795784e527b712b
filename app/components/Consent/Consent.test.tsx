import { fireEvent, render, screen } from '@testing-library/react-native'
import { acceptsPresses } from '#/testing/acceptsPresses'
import { Consent } from './Consent'

test('Consent: declining the terms exits the app', async () => {
  const agree = jest.fn()
  const exit = jest.fn()
  await render(<Consent onAgree={agree} onExitApp={exit} />)
  await acceptsPresses()
  await fireEvent.press(screen.getByText('暂不使用'))
  expect([agree.mock.calls.length, exit.mock.calls.length]).toEqual([0, 1])
})
