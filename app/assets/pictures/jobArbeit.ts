import { area, arm, at, backdrop, box, chest, dot, head, line, paint, plant, svg } from './drawing.ts'

const awning = Array.from({ length: 8 }, (_, index) =>
  area(`M${40 + index * 20} 26h20v18a10 10 0 0 1-20 0z`, index % 2 ? paint.white : paint.orange),
).join('')

/** Behind the counter of a café. */
export default svg(
  240,
  180,
  backdrop('#fff2e5'),
  box(46, 40, 148, 96, 4, paint.mist),
  box(58, 62, 40, 34, 4, paint.sky),
  line('M150 70h32M150 90h32', paint.peach, 4),
  dot(158, 62, 5, paint.teal),
  dot(172, 62, 5, paint.sun),
  area('M152 76h8v12h-8zM168 76h10v12h-10z', paint.apricot),
  awning,
  at(120, 99, chest(paint.white, 50), 1.2),
  at(120, 99, area('M-12 14h24v36h-24zM-12 14l-3-11M12 14l3-11', paint.teal), 1.2),
  line('M106 116l-5-13M134 116l5-13', paint.teal, 3),
  at(120, 99, head({ hair: 'bun', colour: paint.brown, look: 2 }), 1.2),
  arm('M141 119Q160 122 164 112', paint.white, [168, 108]),
  line('M152 103h34', paint.slate, 3),
  area('M160 88h14v8a6 6 0 0 1-6 6h-2a6 6 0 0 1-6-6z', paint.pink),
  line('M165 83q-2-3 0-6M170 83q-2-3 0-6', paint.apricot, 1.8),
  box(30, 132, 180, 26, 5, paint.apricot),
  box(22, 157, 196, 7, 3.5, paint.orange),
  at(54, 132, plant(paint.teal)),
)
