import { Log } from '#/core/log/Log'
import { afterFirstPaint } from '#/core/utils/startPhases'
import { analytics } from '#/platform/analytics'

const send = (note: Parameters<typeof analytics.send>[0]) =>
  void afterFirstPaint(() => analytics.send(note).catch(failure => Log.debug('analytics', failure)))

/** Reports events to the analytics service. Fire and forget. */
export const Statis = {
  setPoint(name: string, attributes?: object) {
    if (name && attributes) send({ kind: 'point', name, attributes })
  },
  setPageStart(name: string) {
    if (name) send({ kind: 'start', name })
  },
  setPageEnd(name: string) {
    if (name) send({ kind: 'end', name })
  },
}
