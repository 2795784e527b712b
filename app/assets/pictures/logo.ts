import { area, dot, line, paint, svg } from './drawing.ts'

/** The mark alone: a K that is somebody on the way, arm up, one foot ahead. */
export const mark = (body: string, face: string) =>
  dot(35, 21, 10.5, face) + line('M35 45V81', body, 15) + line('M69 37L47 59L71 81', body, 15)

export default svg(
  100,
  100,
  area('M24 0H76A24 24 0 0 1 100 24V76A24 24 0 0 1 76 100H24A24 24 0 0 1 0 76V24A24 24 0 0 1 24 0z', paint.teal),
  mark(paint.white, paint.sun),
)
