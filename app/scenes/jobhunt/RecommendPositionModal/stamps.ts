import { uniqBy } from 'es-toolkit/array/uniqBy'
import { deviceStore } from '#/core/storage/deviceStore'

type Stamp = { _id: string; time: number }

const DAYS = 30

/** Notes that these positions were recommended. Whoever was noted before keeps the old time; after 30 days it goes. */
export const stamp = async (positions: readonly { _id: string }[]) => {
  if (!positions.length) return
  const time = Date.now()
  const oldest = new Date()
  oldest.setHours(0, 0, 0, 0)
  oldest.setDate(oldest.getDate() - DAYS)
  const fresh: (Stamp & { recommendTime: number })[] = positions.map(({ _id }) => ({ _id, time, recommendTime: time }))
  await deviceStore.behavior.recommended.update(known =>
    uniqBy(
      [...known, ...fresh].filter(one => one.time >= oldest.getTime()),
      ({ _id }) => _id,
    ),
  )
}
