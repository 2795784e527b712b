import { area, arm, at, backdrop, box, chest, dot, head, line, paint, plant, svg, tower } from './drawing.ts'

const jobCard = [
  box(-26, -17, 52, 34, 7, paint.white),
  box(-20, -11, 15, 15, 4, paint.peach),
  area('M-16.500-5.500h8a1 1 0 0 1 1 1v5a1 1 0 0 1-1 1h-8a1 1 0 0 1-1-1v-5a1 1 0 0 1 1-1z', paint.orange),
  line('M-14.300-6v-1.600h3.600v1.600', paint.orange, 1.2),
  line('M2-7.500h16', paint.teal, 3),
  line('M2-1h10M-18 10h20', paint.mist, 3),
  dot(16, 9, 3.5, paint.sun),
].join('')

/** A seeker at her desk, with a job in sight. */
export default svg(
  240,
  180,
  backdrop(),
  box(134, 30, 74, 82, 10, paint.white),
  box(139, 35, 64, 72, 6, paint.sky),
  dot(190, 50, 7, paint.sun),
  area('M139 90h9v-14h11v8h10v23h-24a6 6 0 0 1-6-6zM181 107v-26h11v10h11v10a6 6 0 0 1-6 6z', paint.mint),
  at(174, 107, tower(paint.apricot, paint.white), 0.84),
  at(112, 98, chest(paint.orange, 50), 1.2),
  at(112, 98, head({ hair: 'bob', colour: paint.brown, look: -2.5 }), 1.2),
  arm('M91 120Q76 140 92 149', paint.orange, [99, 150]),
  arm('M133 120Q148 140 132 149', paint.orange, [125, 150]),
  area('M87 127h50a5 5 0 0 1 5 5v25h-60v-25a5 5 0 0 1 5-5z', paint.slate),
  area('M112 146.500l-4.500-4.500a3 3 0 0 1 4.500-3.800a3 3 0 0 1 4.500 3.800z', paint.white),
  box(22, 157, 196, 7, 3.5, paint.deep),
  at(52, 58, jobCard, 1, -7),
  line('M62 84q5 8 13 9', paint.mint, 2.5),
  at(188, 157, plant()),
  area('M42 143h17v8a6 6 0 0 1-6 6h-5a6 6 0 0 1-6-6z', paint.pink),
  line('M59 146q5 0 4 4t-5 3', paint.pink, 2),
  line('M47.500 138q-2-3 0-5.500M53.500 138q-2-3 0-5.500', paint.mint, 1.8),
)
