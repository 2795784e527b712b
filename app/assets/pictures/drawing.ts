// Colours, people and the cat that the pictures have in common. Each drawing has its own origin and is placed with
// `at`.

export const paint = {
  teal: '#38c1b9',
  deep: '#2a9d97',
  mint: '#9de9e5',
  pale: '#e8f8f8',
  mist: '#d3f1ef',
  orange: '#ff8533',
  apricot: '#ffb37f',
  peach: '#ffe7d2',
  pink: '#f2737a',
  rose: '#ffd3d0',
  blue: '#7abeed',
  sky: '#e6f3fc',
  sun: '#ffd166',
  ink: '#39424e',
  brown: '#6b4a3f',
  slate: '#56657a',
  skin: '#ffdcc2',
  tan: '#f4c6a2',
  white: '#fff',
  grey: '#c9d6d8',
} as const

export const svg = (width: number, height: number, ...parts: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" fill="none" stroke-linecap="round" stroke-linejoin="round">${parts.join('')}</svg>`

export const at = (x: number, y: number, part: string, scale = 1, turn = 0) =>
  `<g transform="translate(${x} ${y})${turn ? ` rotate(${turn})` : ''}${scale === 1 ? '' : ` scale(${scale})`}">${part}</g>`

export const area = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`
export const line = (d: string, stroke: string, width: number) =>
  `<path d="${d}" stroke="${stroke}" stroke-width="${width}"/>`
export const dot = (x: number, y: number, r: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`
export const box = (x: number, y: number, width: number, height: number, r: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${r}" fill="${fill}"/>`

const hairs = {
  short: {
    back: '',
    front:
      'M-15.5-16C-19-30-14-39 0-39.500C13-40 20-30 15.500-16C14.500-20 13.500-23 12-25.500C4-22.500-5-23-10-27C-13-24-14.500-20-15.500-16z',
  },
  bob: {
    back: 'M-18-8C-24-49 24-49 18-8C17.500-4 10-4 9-8L-9-8C-10-4-17.500-4-18-8z',
    front: 'M-15-17C-18-45 18-45 15-17C11-20 7-24 4.500-28C1-24-7-19-15-17z',
  },
  long: {
    back: 'M-17 8C-24-57 24-57 17 8C13 12 8 10 7 6L-7 6C-8 10-13 12-17 8z',
    front: 'M-15-16C-18-45 18-45 15-16C13-22 10-26 6-28.500C-1-24-8-24-11-25C-13-22-14-20-15-16z',
  },
  bun: {
    back: 'M-8-41a8 8 0 1 0 16 0a8 8 0 1 0-16 0zM-17-14C-21-46 21-46 17-14z',
    front: 'M-15-16C-18-45 18-45 15-16C13-21 10-26 0-27C-10-26-13-21-15-16z',
  },
}

type Head = { hair: keyof typeof hairs; colour?: string; skin?: string; look?: number; glasses?: boolean }

/** A head on its neck; the origin is where the neck meets the body. */
export const head = ({ hair, colour = paint.ink, skin = paint.skin, look = 0, glasses }: Head) =>
  [
    area(hairs[hair].back, colour),
    area('M-5-8h10v9a5 5 0 0 1-10 0z', paint.tan),
    dot(-14, -17, 2.8, skin),
    dot(14, -17, 2.8, skin),
    area('M-14-22a14 14 0 0 1 28 0v4a14 13.500 0 0 1-28 0z', skin),
    area(hairs[hair].front, colour),
    dot(look - 5, -16.5, 1.5, paint.ink),
    dot(look + 5, -16.5, 1.5, paint.ink),
    glasses
      ? line(
          `M${look - 9}-16.500a4 4 0 1 0 8 0a4 4 0 1 0-8 0M${look + 1}-16.500a4 4 0 1 0 8 0a4 4 0 1 0-8 0M${look - 1}-17h2`,
          paint.slate,
          1,
        )
      : '',
    line(`M${look - 2.8}-10.800q2.800 2.600 5.600 0`, paint.ink, 1.3),
    `<ellipse cx="${look * 0.4 - 9}" cy="-12.500" rx="2.300" ry="1.700" fill="${paint.pink}" opacity=".35"/>`,
    `<ellipse cx="${look * 0.4 + 9}" cy="-12.500" rx="2.300" ry="1.700" fill="${paint.pink}" opacity=".35"/>`,
  ].join('')

/** Shoulders and chest down to a desk, `height` below the neck. */
export const chest = (fill: string, height = 40) =>
  area(`M-21 ${height}V17a16 16 0 0 1 13-15.500q8 5 16 0a16 16 0 0 1 13 15.500V${height}z`, fill)

export const arm = (d: string, sleeve: string, hand: [number, number], skin: string = paint.skin) =>
  dot(hand[0], hand[1], 4.6, skin) + line(d, sleeve, 9.5)

type Mood = 'awake' | 'asleep' | 'sorry'

const catEyes: Record<Mood, string> = {
  awake: dot(-7, -1, 1.8, paint.ink) + dot(7, -1, 1.8, paint.ink),
  asleep: line('M-9.500-1q2.500 2.400 5 0M4.500-1q2.500 2.400 5 0', paint.ink, 1.4),
  sorry:
    dot(-7, 0, 1.8, paint.ink) +
    dot(7, 0, 1.8, paint.ink) +
    line('M-10.500-4.500l5-1.800M10.500-4.500l-5-1.800', paint.ink, 1.1),
}

/** The lucky cat's head; the origin is its middle. */
export const catHead = (mood: Mood = 'awake') =>
  [
    area(
      'M-17-3L-15.500-18.500Q-14.500-20.500-12.500-19L-3-12zM17-3L15.500-18.500Q14.500-20.500 12.500-19L3-12z',
      paint.white,
    ),
    area('M-13.800-9L-13.200-15.500L-8-11.500zM13.800-9L13.200-15.500L8-11.500z', paint.rose),
    area('M-19 0C-19-18 19-18 19 0C19 15-19 15-19 0z', paint.white),
    area('M3-13.200C12-12.800 19-8.500 19 0Q18 3 16.500 4.500C10 4 4-3 3-13.200z', paint.apricot),
    area('M17-3L15.500-18.500Q14.500-20.500 12.500-19L6-13.500z', paint.apricot),
    area('M13.800-9L13.200-15.500L8-11.500z', paint.rose),
    catEyes[mood],
    area('M-1.600 2.600h3.200L0 4.400z', paint.pink),
    line(
      mood === 'sorry' ? 'M-2.500 7.600q2.500-2 5 0' : 'M-3.400 6q1.700 1.700 3.400-.600q1.700 2.300 3.400 .600',
      paint.ink,
      1.1,
    ),
    line('M-21 1l-5-1M-21 4.500l-4.500 1M21 1l5-1M21 4.500l4.500 1', paint.grey, 1),
  ].join('')

/** The whole cat, sitting; the origin is the middle of the ground under it. */
export const cat = (mood: Mood = 'awake') =>
  [
    line('M14-5q14 1 12-12q-1-6 4-8', paint.apricot, 6),
    area('M-15 0C-20-14-13-28 0-28C13-28 20-14 15 0z', paint.white),
    area('M4-27C13-25 18-13 16-3Q8-8 4-27z', paint.apricot),
    line('M-4-1v-8M4-1v-8', paint.grey, 1.2),
    at(0, -37, catHead(mood)),
    line('M-9.500-25.500Q0-21 9.500-25.500', paint.teal, 3),
    dot(0, -22.5, 2.6, paint.sun),
  ].join('')

export const plant = (pot: string = paint.apricot) =>
  [
    line('M0-8V-20M0-12Q-8-14-9-22M0-13Q8-16 9-25', paint.deep, 1.6),
    area('M0-16Q-6-24 0-32Q6-24 0-16zM-7-18Q-15-20-14-29Q-6-27-7-18zM7-20Q15-23 13-32Q5-29 7-20z', paint.teal),
    area('M-8-10h16l-2 10h-12z', pot),
  ].join('')

/** The soft ground behind a scene of 240 by 180. */
export const backdrop = (fill: string = paint.pale) =>
  area('M12 92C6 34 52 8 118 9C190 6 236 30 230 94C228 140 192 165 120 165C46 165 16 138 12 92z', fill)

/** Tokyo's tower, 70 high; the origin is the middle of the ground under it. */
export const tower = (fill: string, bands: string) =>
  [
    area('M-1-70h2l1.500 18l3 19l8.500 33h-5.500q-8.500-17-17 0h-5.500l8.500-33l3-19z', fill),
    area('M-4.500-40h9l.600 4h-10.200zM-8.500-22h17l1 3.500h-19z', bands),
  ].join('')
