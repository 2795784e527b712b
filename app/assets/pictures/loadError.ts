import { area, at, backdrop, box, cat, dot, line, paint, svg } from './drawing.ts'

/** The page did not come; the cat waits for it. */
export default svg(
  240,
  180,
  backdrop(),
  box(84, 28, 124, 96, 10, paint.white),
  area('M84 46V38a10 10 0 0 1 10-10H198a10 10 0 0 1 10 10V46z', paint.mint),
  dot(95, 37, 3, paint.white),
  dot(105, 37, 3, paint.white),
  dot(115, 37, 3, paint.white),
  line('M136 74l8 8M144 74l-8 8M162 74l8 8M170 74l-8 8', paint.slate, 3),
  line('M143 102q10-8 20 0', paint.slate, 3),
  area('M138 124h16v18h14v8h-44v-8h14z', paint.grey),
  line('M28 156h184', paint.deep, 6),
  at(66, 154, cat('sorry'), 1.15),
)
