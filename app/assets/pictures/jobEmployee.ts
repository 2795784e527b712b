import { area, arm, at, backdrop, box, chest, dot, head, line, paint, plant, svg, tower } from './drawing.ts'

const house = (x: number, width: number, height: number, fill: string) =>
  box(x, 157 - height, width, height, 4, fill) +
  Array.from({ length: Math.floor(height / 18) - 1 }, (_, row) =>
    line(`M${x + 8} ${170 - height + row * 18}h${width - 16}`, paint.white, 4),
  ).join('')

/** On the way to the office. */
export default svg(
  240,
  180,
  backdrop(),
  house(22, 36, 82, paint.mint),
  house(182, 38, 98, paint.mist),
  at(162, 157, tower(paint.apricot, paint.white), 1.1),
  dot(66, 38, 9, paint.sun),
  at(112, 84, chest(paint.slate, 62), 1.2),
  at(
    112,
    84,
    area('M-7 2.500L0 10L7 2.500L4 22L0 26L-4 22z', paint.white) + area('M-2 8h4l2 13L0 25l-4-4z', paint.orange),
    1.2,
  ),
  at(112, 84, head({ hair: 'short', look: 2 }), 1.2),
  arm('M133 106Q146 122 142 138', paint.slate, [142, 144]),
  arm('M91 106Q80 122 88 136', paint.slate, [90, 142]),
  line('M136 148v-3a6 6 0 0 1 12 0v3', paint.brown, 2.4),
  box(124, 147, 36, 24, 4, paint.brown),
  line('M124 157h36', paint.apricot, 2),
  box(22, 157, 100, 7, 3.5, paint.deep),
  box(162, 157, 56, 7, 3.5, paint.deep),
  at(66, 157, plant()),
)
