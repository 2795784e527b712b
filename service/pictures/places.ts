// Pictures of the sample data: company albums, maps, and registration papers.

export const path = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`
export const line = (d: string, stroke: string, width: number) =>
  `<path d="${d}" stroke="${stroke}" stroke-width="${width}" fill="none" stroke-linecap="round" stroke-linejoin="round"/>`
export const box = (x: number, y: number, width: number, height: number, r: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${r}" fill="${fill}"/>`
export const dot = (x: number, y: number, r: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`
export const at = (x: number, y: number, part: string, scale = 1) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${part}</g>`

export const picture = (width: number, height: number, ...parts: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMinYMid slice">${parts.join('')}</svg>`

/** A person from the chest up; the origin is the chin. */
export const person = (shirt: string, hair: string) =>
  [
    path('M-26 48V26Q-26 8-8 6H8Q26 8 26 26V48z', shirt),
    path('M-6-4H6V8a6 6 0 0 1-12 0z', '#eebf9c'),
    dot(0, -15, 17, '#ffdcc2'),
    path('M-18-12C-22-40 22-40 18-12C12-16 8-20 6-24C-2-18-10-16-18-12z', hair),
    path(
      'M-7.500-13a1.800 1.800 0 1 0 3.600 0a1.800 1.800 0 1 0-3.600 0zM3.900-13a1.800 1.800 0 1 0 3.600 0a1.800 1.800 0 1 0-3.600 0z',
      '#39424e',
    ),
    line('M-3.500-6.500q3.500 3 7 0', '#39424e', 1.6),
  ].join('')

const plant =
  path('M-14 0H14L10 26H-10z', '#ffb37f') +
  path('M0-2Q-14-22 0-46Q14-22 0-2zM-4-4Q-30-10-28-34Q-8-28-4-4zM4-4Q30-10 28-34Q8-28 4-4z', '#2a9d97')

export const skyline = (fill: string) =>
  path('M0 200V120H34V86H66V130H92V60H122V104H150V40L163 24L176 40V112H206V76H240V126H268V92H300V138H320V200z', fill)

export const tower =
  path('M-1.500-105h3l2 27l4.500 28.500l13 49.500h-8.500q-12.500-25-25 0h-8.500l13-49.500l4.500-28.500z', '#ff8533') +
  path('M-6.700-60h13.400l1 6h-15.400zM-12.700-33h25.400l1.500 5.500h-28.400z', '#fff')

const window = (x: number, y: number, width: number, height: number) =>
  box(x, y, width, height, 8, '#fff') + box(x + 6, y + 6, width - 12, height - 12, 4, '#cfeaf7')

const album = [
  // desks by the window
  [
    box(0, 0, 320, 200, 0, '#eaf6f4'),
    window(24, 20, 120, 76),
    window(158, 20, 138, 76),
    path('M30 90V66H48V52H62V74H80V60H96V90zM164 90V58H184V72H204V44H222V90z', '#9fd6cf'),
    at(88, 118, person('#ff8533', '#6b4a3f')),
    at(222, 118, person('#7abeed', '#39424e')),
    box(58, 132, 60, 38, 5, '#56657a'),
    box(192, 132, 60, 38, 5, '#56657a'),
    box(16, 168, 288, 9, 4, '#d99a63'),
    path('M34 177H44V200H34zM276 177H286V200H276z', '#c0834f'),
    at(152, 142, plant, 0.9),
  ],
  // the meeting room
  [
    box(0, 0, 320, 200, 0, '#fff3e6'),
    box(100, 18, 120, 70, 8, '#fff'),
    line('M116 72L140 54L160 62L200 34', '#38c1b9', 5),
    at(56, 106, person('#38c1b9', '#39424e')),
    at(264, 106, person('#f2737a', '#6b4a3f')),
    at(122, 116, person('#ffd166', '#8a5a3c'), 0.92),
    at(198, 116, person('#56657a', '#2f3138'), 0.92),
    path('M26 150H294L318 200H2z', '#e6b483'),
    box(96, 158, 30, 18, 3, '#fff'),
    box(186, 160, 34, 18, 3, '#fff'),
    dot(156, 170, 7, '#f2737a'),
  ],
  // the reception
  [
    box(0, 0, 320, 200, 0, '#e3f1f7'),
    box(76, 22, 168, 80, 10, '#fff'),
    dot(124, 62, 20, '#38c1b9'),
    line('M116 62l6 6l11-12', '#fff', 5),
    line('M160 54h60M160 72h38', '#d3dfe2', 8),
    at(160, 122, person('#3d5a80', '#4c3b36')),
    path('M60 142H260a8 8 0 0 1 8 8V200H52V150a8 8 0 0 1 8-8z', '#f0b780'),
    path('M52 156H268V166H52z', '#fff'),
    at(34, 168, plant),
    at(290, 168, plant),
  ],
  // the house from the street
  [
    box(0, 0, 320, 200, 0, '#d8effa'),
    dot(270, 42, 20, '#ffd166'),
    at(0, 8, skyline('#bfe0ee')),
    path('M96 178V38a8 8 0 0 1 8-8H216a8 8 0 0 1 8 8V178z', '#fff'),
    [50, 78, 106].map(y => [112, 142, 172].map(x => box(x, y, 20, 17, 3, '#9ed4ea')).join('')).join(''),
    path('M140 178V142a6 6 0 0 1 6-6H174a6 6 0 0 1 6 6V178z', '#2a9d97'),
    path('M126 124H194V134H126z', '#ff8533'),
    box(0, 178, 320, 22, 0, '#c9d6d8'),
    line('M20 189h34M92 189h34M164 189h34M236 189h34', '#fff', 3),
    path('M40 178V150a18 18 0 1 1 8 0V178zM268 178V150a18 18 0 1 1 8 0V178z', '#5aa469'),
  ],
  // the lounge
  [
    box(0, 0, 320, 200, 0, '#f3eefb'),
    line('M70 0V34M160 0V24M250 0V34', '#56657a', 2.5),
    path('M52 50a18 18 0 0 1 36 0zM142 40a18 18 0 0 1 36 0zM232 50a18 18 0 0 1 36 0z', '#ffd166'),
    at(106, 116, person('#9b8fd6', '#39424e')),
    at(210, 116, person('#38c1b9', '#a8703f')),
    path('M52 130a14 14 0 0 1 28 0V152H240V130a14 14 0 0 1 28 0V182H52z', '#ff8533'),
    box(68, 150, 184, 24, 8, '#ffb37f'),
    path('M128 156H192V164H128z', '#d99a63'),
    path('M144 142H158V152a5 5 0 0 1-5 5H149a5 5 0 0 1-5-5zM166 142H180V152a5 5 0 0 1-5 5H171a5 5 0 0 1-5-5z', '#fff'),
    at(292, 166, plant, 0.9),
  ],
]

/** Number at the end of an id; selects the drawing. */
export const numberOf = (id: string) => Number(id.replace(/\D/g, '').slice(-6))

export const placeSvg = (id: string) => picture(320, 200, ...(album[(numberOf(id) * 3) % album.length] ?? []))

/** Map of the streets around an address, with a pin. */
export function mapSvg(id: string) {
  const number = numberOf(id)
  const shift = (number * 37) % 70
  const lift = (number * 23) % 60
  const rail = `M-10 ${250 - lift}C120 ${220 - lift} 220 ${300 - lift} 400 ${230 - lift}`
  return picture(
    390,
    300,
    box(0, 0, 390, 300, 0, '#f4f1ea'),
    path(
      `M${250 + shift}-10C${210 + shift} 80 ${300 + shift} 160 ${250 + shift} 310H${290 + shift}C${340 + shift} 160 ${250 + shift} 80 ${290 + shift}-10z`,
      '#bfe3f2',
    ),
    box(20 + shift, 30 + lift, 76, 58, 12, '#cfe8c6'),
    line(`M-10 ${110 + lift}H400M${130 + shift}-10V310M-10 ${40 + lift / 2}L400 ${180 + lift / 2}`, '#fff', 15),
    line(
      `M${60 + shift} 110V310M${200 + shift}-10V200M-10 ${200 + lift}H${230 + shift}M${130 + shift} 60H400`,
      '#fff',
      7,
    ),
    line(rail, '#9aa7ab', 6),
    `<path d="${rail}" stroke="#fff" stroke-width="3" fill="none" stroke-dasharray="10 10"/>`,
    `<ellipse cx="195" cy="172" rx="13" ry="4" fill="rgba(0,0,0,.16)"/>`,
    path('M195 172C180 152 170 142 170 126a25 25 0 0 1 50 0C220 142 210 152 195 172z', '#f2737a'),
    dot(195, 126, 10, '#fff'),
  )
}

/** Registration paper with a seal and no real text; square tiles cut off its top and bottom only. */
export const registrationSvg = () =>
  picture(
    300,
    420,
    box(0, 0, 300, 420, 0, '#d9cbb8'),
    box(18, 18, 264, 384, 4, '#fffdf8'),
    line('M100 96H200', '#56657a', 12),
    line('M50 138H250M50 164H250M50 190H210M50 228H250M50 254H230', '#d3dfe2', 7),
    `<circle cx="212" cy="310" r="27" fill="none" stroke="#e2574c" stroke-width="5"/>`,
    line('M200 298H224M212 298V324M200 311H224', '#e2574c', 4),
  )
