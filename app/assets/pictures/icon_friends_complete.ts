import { at, backdrop, box, chest, dot, head, line, paint, svg } from './drawing.ts'

/** Two who would know more of each other with a card that is filled in. */
export default svg(
  240,
  180,
  backdrop(),
  at(74, 98, chest(paint.apricot, 58)),
  at(74, 98, head({ hair: 'bob', look: 2 })),
  at(166, 98, chest(paint.blue, 58)),
  at(166, 98, head({ hair: 'short', look: -2 })),
  box(92, 108, 56, 40, 5, paint.white),
  dot(105, 122, 6, paint.mint),
  line('M117 119h22M117 127h14', paint.grey, 3),
  line('M101 138h18', paint.mist, 4),
  dot(148, 108, 8, paint.orange),
  line('M148 104v8M144 108h8', paint.white, 2.2),
  line('M38 157h164', paint.deep, 5),
)
