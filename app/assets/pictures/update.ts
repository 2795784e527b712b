import { area, at, backdrop, box, catHead, dot, line, paint, svg } from './drawing.ts'

/** A newer Kivo is on its way up. */
export default svg(
  240,
  180,
  backdrop(),
  at(80, 80, catHead(), 1.25, -16),
  box(86, 22, 74, 132, 13, paint.slate),
  box(92, 29, 62, 118, 8, paint.white),
  box(114, 25, 18, 2.6, 1.3, '#8593a5'),
  area('M123 52L145 78H133V110a4 4 0 0 1-4 4H117a4 4 0 0 1-4-4V78H101z', paint.teal),
  line('M113 124h20', paint.mint, 5),
  dot(88, 108, 6.5, paint.white),
  area(
    'M42 164a13 13 0 0 1 3-25a20 20 0 0 1 37-5a15 15 0 0 1 24 10a17 17 0 0 1 29-2a16 16 0 0 1 28-6a19 19 0 0 1 30 8a10 10 0 0 1 2 20z',
    '#b9ece8',
  ),
  dot(180, 48, 4, paint.sun),
  dot(194, 72, 3, paint.apricot),
  line('M172 82v12M166 88h12M44 62v10M39 67h10', paint.teal, 2.4),
)
