import { area, arm, at, backdrop, box, chest, dot, head, line, paint, plant, svg } from './drawing.ts'

const candidate = (hair: 'long' | 'short' | 'bun', colour: string, shirt: string) =>
  [
    box(-17, -22, 34, 44, 7, paint.white),
    dot(0, -6, 11, paint.sky),
    at(
      0,
      0.5,
      area('M-9.300-.600a10 8 0 0 1 18.600 0a11 11 0 0 1-18.600 0z', shirt) + at(0, -1.5, head({ hair, colour }), 0.36),
    ),
    line('M-9 11h18M-5 17h10', paint.mist, 2.6),
  ].join('')

/** A recruiter who has found the person for the place. */
export default svg(
  240,
  180,
  backdrop('#fff2e5'),
  area('M26 157v-58h20v12h16v46zM196 157v-74h18v74z', paint.peach),
  at(60, 62, candidate('bun', paint.ink, paint.apricot), 1, -6),
  at(186, 56, candidate('short', paint.brown, paint.blue), 1, 6),
  at(120, 98, chest(paint.deep, 50), 1.2),
  at(
    120,
    98,
    area('M-7 2.500L0 10L7 2.500L4 22L0 26L-4 22z', paint.white) +
      area('M-2 8h4l1.500 11L0 23l-3.500-4z', paint.orange),
    1.2,
  ),
  at(120, 98, head({ hair: 'short', look: 2.5, glasses: true }), 1.2),
  arm('M141 118Q160 122 166 104', paint.deep, [167, 96]),
  at(120, 134, candidate('long', paint.brown, paint.pink), 1),
  arm('M99 119Q82 134 96 143', paint.deep, [103, 144]),
  dot(138, 113, 9, paint.orange),
  line('M134 113.500l3 3l5.500-6', paint.white, 2.4),
  box(22, 157, 196, 7, 3.5, paint.orange),
  at(54, 157, plant(paint.teal)),
)
