import { area, arm, at, backdrop, chest, dot, head, line, paint, svg, tower } from './drawing.ts'

/** Two who are glad that you came. */
export default svg(
  240,
  180,
  backdrop(),
  area('M30 158v-40h16v-18h20v58zM178 158v-52h20v18h16v20a14 14 0 0 1-14 14z', paint.mist),
  at(120, 158, tower(paint.apricot, paint.white), 0.95),
  at(80, 112, chest(paint.orange, 46)),
  at(80, 112, head({ hair: 'long', colour: paint.brown, look: 1.5 })),
  arm('M65 128Q48 122 46 104', paint.orange, [45, 96]),
  at(160, 108, chest(paint.teal, 50)),
  at(160, 108, head({ hair: 'short', look: -1.5 })),
  arm('M175 124Q194 118 196 98', paint.teal, [197, 90]),
  line('M24 158h192', paint.deep, 6),
  line('M34 90q-3-4-1-9M54 84q2-4 0-8M208 82q3-4 1-9M188 77q-2-4 0-8', paint.sun, 2.4),
  area(
    'M96 26H144a10 10 0 0 1 10 10V48a10 10 0 0 1-10 10H126L118 67V58H96a10 10 0 0 1-10-10V36a10 10 0 0 1 10-10z',
    paint.white,
  ),
  area('M120 51.500L111 42.500a5.400 5.400 0 0 1 9-6a5.400 5.400 0 0 1 9 6z', paint.pink),
  dot(52, 52, 3.5, paint.apricot),
  dot(190, 46, 3.5, paint.mint),
)
