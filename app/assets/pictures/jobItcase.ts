import { area, arm, at, backdrop, box, chest, dot, head, line, paint, plant, svg } from './drawing.ts'

/** A developer among the screens. */
export default svg(
  240,
  180,
  backdrop(paint.sky),
  box(128, 28, 88, 64, 7, paint.slate),
  box(133, 33, 78, 54, 4, paint.ink),
  line('M140 44h18M146 54h30M146 64h20M140 74h12', paint.mint, 3),
  line('M164 44h14M172 64h22', paint.sun, 3),
  line('M182 54h12', paint.pink, 3),
  line('M172 92v14', paint.slate, 6),
  line('M38 56l-14 13l14 13M66 56l14 13l-14 13M56 50l-9 38', paint.blue, 5),
  at(108, 98, chest(paint.blue, 50), 1.2),
  at(108, 98, head({ hair: 'short', look: 2.5, glasses: true }), 1.2),
  arm('M87 120Q74 138 88 148', paint.blue, [95, 150]),
  arm('M129 120Q144 138 128 148', paint.blue, [121, 150]),
  area('M83 127h50a5 5 0 0 1 5 5v25h-60v-25a5 5 0 0 1 5-5z', paint.white),
  dot(108, 142, 4, paint.teal),
  box(22, 157, 196, 7, 3.5, paint.blue),
  at(190, 157, plant()),
  area('M38 143h17v8a6 6 0 0 1-6 6h-5a6 6 0 0 1-6-6z', paint.orange),
  line('M55 146q5 0 4 4t-5 3', paint.orange, 2),
)
