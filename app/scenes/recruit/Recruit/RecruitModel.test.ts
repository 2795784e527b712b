import { ToastService } from '#/core/feedback/Toast'
import { router } from '#/core/router/router'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { RecruitModel } from './RecruitModel'

test.each([
  ['corpRecruit', 1],
  ['corpMessage', 0],
] as const)(
  'RecruitModel asks to publish a position only while its tab is shown: on %s %i times',
  async (scene, times) => {
    jest.spyOn(router, 'currentScene').mockReturnValue(scene)
    const asked = jest.spyOn(ToastService, 'confirm').mockClear()
    server.answers['/api/position/get'] = {}
    void new RecruitModel({ kind: 'employee' }).onKindPress('employee')
    await flushPromises(20)
    expect(asked).toHaveBeenCalledTimes(times)
  },
)
