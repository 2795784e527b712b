import { area, at, dot, paint, svg, tower } from './drawing.ts'

const roofs = '#e0f5f4'

/** The band behind a dialog's words: a pale morning over the roofs, quiet enough to be read on. */
export default svg(
  312,
  120,
  area('M0 0H312V120H0z', paint.pale),
  dot(272, 26, 11, '#fdf0d2'),
  area('M0 110V74H18V60H34V80H48V52H66V74H80V110zM232 110V84H248V64H262V80H278V50H296V62H312V110z', roofs),
  at(208, 112, tower(roofs, paint.pale), 0.86),
  area('M0 92Q78 114 156 100T312 94V120H0z', paint.white),
)
