import { area, at, backdrop, box, line, paint, svg } from './drawing.ts'

const code = [
  'M0 0h16v16H0zM34 0h16v16H34zM0 34h16v16H0z',
  'M21 0h4v8h-4zM28 5h3v9h-3zM21 13h5v8h-5zM0 21h9v4H0zM13 21h5v9h-5zM22 26h8v5h-8zM34 21h6v5h-6zM44 20h6v8h-6zM21 36h6v4h-6zM30 34h5v9h-5zM21 45h8v5h-8zM38 32h5v6h-5zM46 34h4v8h-4zM38 43h5v7h-5zM46 46h4v4h-4z',
].join('')

/** A phone held before a code on a screen. */
export default svg(
  240,
  180,
  backdrop(),
  box(38, 34, 122, 88, 9, paint.slate),
  box(45, 41, 108, 74, 4, paint.white),
  at(
    58,
    53,
    area(code, paint.ink) +
      area('M4 4h8v8H4zM38 4h8v8h-8zM4 38h8v8H4z', paint.white) +
      area('M6 6h4v4H6zM40 6h4v4h-4zM6 40h4v4H6z', paint.teal),
  ),
  area('M24 130H174L182 142a4 4 0 0 1-4 6H20a4 4 0 0 1-4-6z', paint.grey),
  area('M176 158V140H212L208 158z', paint.skin),
  area('M170 153H214a3 3 0 0 1 3 3V172H167V156a3 3 0 0 1 3-3z', paint.orange),
  at(176, 98, box(-27, -50, 54, 100, 10, paint.deep) + box(-22, -44, 44, 88, 6, paint.white), 1, 6),
  at(
    176,
    98,
    line('M-14-12v-8h8M14-12v-8h-8M-14 12v8h8M14 12v8h-8', paint.teal, 3.2) + line('M-16 0h32', paint.orange, 2.6),
    1,
    6,
  ),
  line('M203 96q8 0 8 6M203 110q9 0 8 7M201 124q8 0 8 6', paint.skin, 8),
)
