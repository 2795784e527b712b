import { area, at, backdrop, catHead, dot, line, paint, svg } from './drawing.ts'

/** Nothing in the box but the cat. */
export default svg(
  240,
  180,
  backdrop(),
  area('M70 96h100l-8-20h-84z', '#d99a63'),
  at(120, 82, catHead('asleep'), 1.35),
  area('M70 96h100v54a7 7 0 0 1-7 7h-86a7 7 0 0 1-7-7z', '#f0b780'),
  area('M70 96l-24 16l10 8l24-24zM170 96l24 16l-10 8l-24-24z', '#f7cda1'),
  area('M112 96h16v18l-8-5l-8 5z', paint.orange),
  line('M142 140h14M142 146h9', '#d99a63', 2.4),
  dot(101, 98, 6, paint.white),
  dot(139, 98, 6, paint.white),
  line('M38 157h164', paint.deep, 5),
  dot(163, 62, 3, paint.white),
  dot(172, 50, 4.5, paint.white),
  dot(184, 35, 7, paint.white),
  dot(56, 60, 4, paint.mint),
  dot(68, 44, 2.5, paint.sun),
  dot(196, 76, 3, paint.apricot),
)
