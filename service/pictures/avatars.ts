import { line, path } from './places.ts'

// Stock avatars. Each id always gets the same face, and ids of the same set get different ones.

const grounds = ['#ffe7d2', '#d3f1ef', '#e6f3fc', '#ffe0dd', '#fdf0c9', '#e9e4f8', '#e2f3dc']
const skins = ['#ffdcc2', '#ffe3cf', '#f6cfae', '#ffd6b8', '#eec19c']
const hairColours = ['#39424e', '#6b4a3f', '#2f3138', '#8a5a3c', '#4c3b36', '#a8703f']
const shirts = ['#38c1b9', '#ff8533', '#7abeed', '#f2737a', '#56657a', '#ffd166', '#9b8fd6', '#6cbf84']
const suits = ['#3d5a80', '#39424e', '#2a7f7a', '#6b5876']
const ink = '#39424e'

const circles = (places: [number, number, number][]) =>
  places.map(([x, y, r]) => `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`).join('')

type Hair = { back: string; front: string }

const fringes = {
  swept: 'M61 94C54 24 146 24 139 94C130 84 119 73 113 59C98 74 80 84 61 94z',
  parted: 'M61 96C52 24 148 24 139 96C135 78 119 64 100 55C81 64 65 78 61 96z',
  straight: 'M61 94C54 24 146 24 139 94C138 85 136 80 133 76Q100 70 67 76C64 80 62 85 61 94z',
  airy: 'M61 94C54 24 146 24 139 94C136 82 129 72 120 66C116 72 108 75 102 70C94 77 84 74 80 68C71 74 64 82 61 94z',
}

const bobBack = 'M52 122C36 10 164 10 148 122C147 140 126 138 124 124H76C74 138 53 140 52 122z'
const longBack = 'M50 172C34-6 166-6 150 172C143 184 122 182 118 166H82C78 182 57 184 50 172z'
const shortBack = 'M58 100C44 18 156 18 142 100z'

const women: Hair[] = [
  { back: bobBack, front: fringes.swept },
  { back: longBack, front: fringes.parted },
  { back: circles([[100, 33, 17]]) + shortBack, front: fringes.airy },
  { back: longBack, front: fringes.straight },
  { back: `${shortBack}M134 62C182 58 178 136 158 156C146 142 150 112 132 98z`, front: fringes.swept },
  { back: bobBack, front: fringes.straight },
  {
    back: circles([
      [58, 84, 16],
      [53, 108, 16],
      [57, 132, 16],
      [70, 148, 14],
      [142, 84, 16],
      [147, 108, 16],
      [143, 132, 16],
      [130, 148, 14],
      [100, 62, 40],
    ]),
    front: fringes.parted,
  },
  { back: bobBack, front: fringes.airy },
  {
    back: `${circles([
      [56, 54, 15],
      [144, 54, 15],
    ])}${shortBack}`,
    front: fringes.straight,
  },
  { back: longBack, front: fringes.airy },
  {
    back: `${shortBack}M60 96C36 104 36 150 50 164C62 152 62 128 70 112zM140 96C164 104 164 150 150 164C138 152 138 128 130 112z`,
    front: fringes.parted,
  },
  { back: `${circles([[122, 34, 15]])}${shortBack}`, front: fringes.swept },
]

const men: Hair[] = [
  {
    back: '',
    front: 'M60 92C48 52 62 34 98 33C138 30 154 56 140 92C138 82 135 75 131 70C110 77 86 76 72 66C66 74 62 82 60 92z',
  },
  {
    back: '',
    front: 'M60 92C50 40 74 32 108 32C140 32 152 58 140 92C138 78 132 70 122 64C100 66 84 62 78 54C70 66 63 78 60 92z',
  },
  { back: '', front: 'M62 86C56 52 74 40 100 40C126 40 144 52 138 86C135 74 131 68 126 64H74C69 68 65 74 62 86z' },
  {
    back: '',
    front: circles([
      [70, 62, 14],
      [82, 48, 15],
      [100, 43, 16],
      [118, 48, 15],
      [130, 62, 14],
      [64, 78, 8],
      [136, 78, 8],
      [100, 58, 14],
    ]),
  },
  { back: shortBack, front: fringes.parted },
  {
    back: '',
    front:
      'M60 92C52 66 58 52 62 50L60 38L76 42L82 28L98 36L112 25L120 38L136 34L136 50C144 58 146 74 140 92C137 80 133 72 128 68L112 72L104 64L90 72L80 65L70 72C65 78 62 84 60 92z',
  },
  { back: shortBack, front: fringes.straight },
  {
    back: '',
    front:
      'M60 90C46 46 76 24 112 30C142 30 152 60 140 90C138 80 136 74 133 70C126 62 118 60 108 62C92 66 76 64 68 70C64 76 62 82 60 90z',
  },
]

const casual = (shirt: string, neck: string, style: number) => {
  const body = path('M24 206C24 168 44 156 78 150Q100 168 122 150C156 156 176 168 176 206z', shirt)
  const extras = [
    '',
    path('M78 150Q100 176 122 150L130 153Q100 190 70 153z', '#fff'),
    path('M72 152L100 178L84 192zM128 152L100 178L116 192z', '#fff'),
    line('M30 190H170', '#fff', 7),
    line('M82 166v24M118 166v24', '#fff', 4),
  ]
  return body + (extras[style % extras.length] ?? '') + path('M78 150Q100 168 122 150L114 147V130H86V147z', neck)
}

const suit = (colour: string, neck: string, tie: string | undefined) =>
  [
    path('M24 206C24 168 44 156 78 150H122C156 156 176 168 176 206z', colour),
    path('M78 149H122L114 206H86z', '#fff'),
    path('M78 149L100 170L122 149L114 147V130H86V147z', neck),
    tie ? path('M94 172h12l-3 9l5 25h-16l5-25z', tie) : '',
    path('M78 149L68 164L92 206H60L40 164zM122 149L132 164L108 206H140L160 164z', colour),
    line('M76 152L70 165L90 200M124 152L130 165L110 200', 'rgba(0,0,0,.18)', 2.5),
  ].join('')

const glasses = line(
  'M69 97a12 11 0 1 0 24 0a12 11 0 1 0-24 0M107 97a12 11 0 1 0 24 0a12 11 0 1 0-24 0M93 95q7-4 14 0',
  '#56657a',
  3,
)
const mouths = [
  line('M90 115q10 9 20 0', ink, 3.2),
  path('M88 113h24a12 11 0 0 1-24 0z', '#b8545a') + path('M91 113h18v3.500h-18z', '#fff'),
  line('M92 116q9 6 17-2', ink, 3.2),
]

type Face = {
  ground: string
  skin: string
  hairColour: string
  hair: Hair
  clothes: string
  mouth: string
  extra: string
}

const draw = ({ ground, skin, hairColour, hair, clothes, mouth, extra }: Face) =>
  [
    '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 200 200">',
    `<rect width="200" height="200" fill="${ground}"/>`,
    path(hair.back, hairColour),
    clothes,
    path(
      circles([
        [63, 98, 7],
        [137, 98, 7],
      ]),
      skin,
    ),
    path('M64 82a36 36 0 0 1 72 0v16a36 36 0 0 1-72 0z', skin),
    path(hair.front, hairColour),
    path(
      circles([
        [81, 97, 3.8],
        [119, 97, 3.8],
      ]),
      ink,
    ),
    `<g fill="#f2737a" opacity=".28">${path(
      circles([
        [74, 109, 6],
        [126, 109, 6],
      ]),
      '#f2737a',
    )}</g>`,
    mouth,
    extra,
    '</svg>',
  ].join('')

const pick = <T>(list: readonly T[], at: number) => list[at % list.length] as T

/** Number of an id: the count at the end of a stock id, a checksum of any other. */
const numberOf = (id: string) =>
  /^0{21,22}\d{2,3}$/.test(id)
    ? Number(id.slice(21))
    : [...id].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 99991, 7)

const elderWomen = [12, 120, 121, 122]
const elderMen = [123, 124, 125, 126]

function isWoman(number: number) {
  if (number >= 400 && number < 424) return number < 412
  if (elderWomen.includes(number)) return true
  return !elderMen.includes(number) && number % 2 === 1
}

const isRecruiter = (number: number) => (number >= 501 && number <= 508) || (number >= 105 && number <= 108)

export function avatarSvg(id: string) {
  const number = numberOf(id)
  const woman = isWoman(number)
  const skin = pick(skins, number + (number >> 3))
  const neck = '#eebf9c'
  return draw({
    ground: pick(grounds, number * 3 + (number >> 2)),
    skin,
    hairColour: pick(hairColours, number * 5 + (number >> 1)),
    hair: pick(woman ? women : men, isRecruiter(number) ? number >> 1 : number),
    clothes: isRecruiter(number)
      ? suit(pick(suits, number >> 1), neck, woman ? undefined : pick(shirts, number))
      : casual(pick(shirts, number * 3 + 1), neck, number >> 1),
    mouth: pick(mouths, number + (number >> 2)),
    extra: number % 5 === 2 ? glasses : '',
  })
}

/** Avatar of a guest. */
export const guestSvg = () =>
  [
    '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 200 200">',
    '<rect width="200" height="200" fill="#d3f1ef"/>',
    path(`M30 206C30 164 60 150 100 150C140 150 170 164 170 206z${circles([[100, 92, 40]])}`, '#fff'),
    path(
      circles([
        [86, 92, 4],
        [114, 92, 4],
      ]),
      '#7fd3cd',
    ),
    line('M90 106q10 8 20 0', '#7fd3cd', 3.5),
    '</svg>',
  ].join('')
