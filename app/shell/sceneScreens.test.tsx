import { fireEvent, render, screen } from '@testing-library/react-native'
import { host } from '#/platform/host'
import { scenes } from '#/scenes/scenes'
import { server } from '#/testing/server'
import { settled } from '#/testing/settled'
import { sceneScreen } from './sceneScreens'

test('a screen that went with the former version comes with the new one, once there is a line', async () => {
  jest.spyOn(scenes.notice, 'load').mockRejectedValue(new Error('404'))
  const restarted = jest.spyOn(host, 'restart').mockImplementation()
  const Notice = sceneScreen('notice')
  await render(<Notice route={{}} />)
  const retry = async () => {
    await fireEvent.press(await screen.findByText('重新加载'))
    await settled()
    return restarted.mock.calls.length
  }
  server.answers['/api/version/get'] = new Error('no line')
  const offline = await retry()
  server.answers = {}
  expect([offline, await retry()]).toEqual([0, 1])
})
