import { fireEvent, render, screen } from '@testing-library/react-native'
import { router } from '#/core/router/router'
import { CONFIG } from '#/core/ServiceHub'
import { HeGui } from './HeGui'

jest.mock('#/core/router/router', () => ({ router: { open: jest.fn() } }))

test('HeGui: the consent to the terms can be ticked and unticked; its links only open their pages', async () => {
  const listener = jest.fn()
  await render(<HeGui onAgreeHeGui={listener} />)
  await fireEvent.press(screen.getByText('用户协议'))
  await fireEvent.press(screen.getByText('隐私政策'))
  expect(jest.mocked(router.open).mock.calls).toEqual([
    ['webview', { url: `${CONFIG.HOST}/static/html/license_jp.html` }],
    ['webview', { url: `${CONFIG.HOST}/static/html/privacy_cn.html` }],
  ])
  expect(listener).not.toHaveBeenCalled()
  await fireEvent.press(screen.getByText('和'))
  await fireEvent.press(screen.getByRole('checkbox'))
  expect(listener.mock.calls).toEqual([[true], [false]])
})
