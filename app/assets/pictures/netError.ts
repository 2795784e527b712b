import { area, at, backdrop, cat, dot, line, paint, svg, tower } from './drawing.ts'

const plug =
  area('M4-6.500a3 3 0 0 1 3 3v7a3 3 0 0 1-3 3h-4a6.500 6.500 0 0 1 0-13z', paint.slate) +
  line('M-6.500-3h-5M-6.500 3h-5', paint.slate, 2.4)

/** The cat has pulled the plug. */
export default svg(
  240,
  180,
  backdrop(),
  area('M150 158v-34h14v-16h20v22h16v-12h12v26a14 14 0 0 1-14 14z', paint.mist),
  at(174, 158, tower(paint.apricot, paint.white), 1.3),
  line(
    'M160 56a20 20 0 0 1 0-24M152 63a31 31 0 0 1 0-38M188 56a20 20 0 0 0 0-24M196 63a31 31 0 0 0 0-38',
    paint.grey,
    3,
  ),
  dot(174, 58, 5, paint.pink),
  area('M36 62a11 11 0 0 1 3-21a16 16 0 0 1 30-4a13 13 0 0 1 17 12a7 7 0 0 1-2 13z', paint.white),
  line('M52 48q2 2 4 0M64 48q2 2 4 0M58 54q2-1.600 4 0', paint.slate, 1.5),
  line('M22 158h196', paint.deep, 6),
  at(70, 156, cat('sorry'), 1.2),
  line('M162 154q-14 2-14-8t-11-8', paint.slate, 3.5),
  at(134, 137, plug, 1, 12),
  line('M121 127l-4-5M129 123l-1-6M118 137l-6 1', paint.sun, 2.6),
)
