import { uniqBy } from 'es-toolkit/array/uniqBy'
import { deviceStore } from '#/core/storage/deviceStore'

type Stamp = { _id: string; time: number }

const DAYS = 30

/** Marks positions as recommended. Existing marks keep their date and expire after 30 days. */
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
