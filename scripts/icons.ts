// Generates the outlines of the icons from the Lucide set, named by their meaning in the app.
// To add an icon: add a line here, then run `node scripts/icons.ts`. Values that begin with M are our own drawings.
import { readFileSync, writeFileSync } from 'node:fs'

const names = {
  // tab bars
  home: 'house',
  job: 'briefcase-business',
  friends: 'users-round',
  resource: 'puzzle',
  message: 'message-circle-more',
  profile: 'user-round',

  // headers
  back: 'chevron-left',
  close: 'x',
  more: 'ellipsis',
  search: 'search',
  add: 'plus',
  remove: 'minus',
  share: 'share-2',
  sort: 'arrow-up-down',
  sortDown: 'arrow-down-wide-narrow',
  sortUp: 'arrow-up-narrow-wide',
  refresh: 'refresh-cw',
  settings: 'settings',
  scan: 'scan-qr-code',

  // rows and fields
  right: 'chevron-right',
  down: 'chevron-down',
  up: 'chevron-up',
  next: 'arrow-right',
  external: 'external-link',
  check: 'check',
  checkbox: 'square',
  radio: 'circle',
  clear: 'circle-x',
  success: 'circle-check',
  info: 'info',
  help: 'circle-question-mark',
  warning: 'triangle-exclamation-point',
  report: 'octagon-exclamation-point',
  idea: 'lightbulb',

  // actions
  edit: 'square-pen',
  pen: 'pencil',
  delete: 'trash',
  brush: 'brush-cleaning',
  copy: 'copy',
  download: 'download',
  upload: 'upload',
  send: 'send',
  switch: 'arrow-left-right',
  block: 'ban',

  // signing in and the account
  phone: 'smartphone',
  mail: 'mail',
  lock: 'lock',
  wechat:
    'M16.4 7.3A7.3 6.3 0 1 0 3 11.75L3.2 15.9L5.1 13.76A7.3 6.3 0 0 0 7.4 14.7M19.1 19.3A6.1 5.2 0 1 1 21.2 17.5L21.4 20.9z',
  web: 'globe',

  // talking to people
  comment: 'message-square-text',
  chat: 'message-circle',
  phrases: 'message-square-quote',
  service: 'headset',
  emoji: 'smile',
  backspace: 'delete',
  bell: 'bell',
  attachment: 'paperclip',
  image: 'image',
  images: 'images',
  camera: 'camera',
  thumb: 'thumbs-up',
  thumbDown: 'thumbs-down',
  heart: 'heart',
  star: 'star',
  man: 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0-20 0zM7.2 13.6a3.2 3.2 0 1 0 6.4 0a3.2 3.2 0 1 0-6.4 0zM12.7 11.3L16.6 7.4M13.2 7.4h3.4v3.4',
  woman:
    'M2 12a10 10 0 1 0 20 0a10 10 0 1 0-20 0zM8.8 9.6a3.2 3.2 0 1 0 6.4 0a3.2 3.2 0 1 0-6.4 0zM12 12.8v5.2M9.7 15.6h4.6',
  friendAdd: 'user-round-plus',
  friendCheck: 'user-round-check',
  card: 'id-card',

  // jobs, companies and people
  partner: 'handshake',
  company: 'building',
  position: 'briefcase',
  project: 'folder-kanban',
  location: 'map-pin',
  navigate: 'navigation',
  train: 'train-front',
  japan: 'plane-landing',
  bonus: 'gift',
  calendar: 'calendar-days',
  interview: 'calendar-check',
  clock: 'clock',
  period: 'calendar-range',
  hourglass: 'hourglass',
  flag: 'flag',
  verified: 'badge-check',
  member: 'crown',
  award: 'award',
  certificate: 'file-badge',
  education: 'graduation-cap',
  language: 'languages',
  skill: 'code-xml',
  tools: 'wrench',
  layers: 'layers',
  strength: 'sparkles',
  resume: 'file-user',
  file: 'file-text',
  fileSheet: 'file-spreadsheet',
  filePdf: 'file-type',
  folder: 'folder',
  list: 'clipboard-list',
  target: 'target',
  book: 'book-open',
  gridView: 'layout-grid',
} satisfies Record<string, string>

type Attributes = Record<string, string>

const number = (text: string | undefined) => Number(text ?? 0)
const round = (n: number) => String(Math.round(n * 1000) / 1000)

const toPath: Record<string, (a: Attributes) => string> = {
  path: a => fromStart(a.d ?? ''),
  circle: a => ellipse(number(a.cx), number(a.cy), number(a.r), number(a.r)),
  ellipse: a => ellipse(number(a.cx), number(a.cy), number(a.rx), number(a.ry)),
  rect: a => {
    const x = number(a.x)
    const y = number(a.y)
    const w = number(a.width)
    const h = number(a.height)
    const r = number(a.rx ?? a.ry)
    if (!r) return `M${x} ${y}h${w}v${h}h${-w}z`
    const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`
    const sw = round(w - 2 * r)
    const sh = round(h - 2 * r)
    return `M${round(x + r)} ${y}h${sw}${corner(r, r)}v${sh}${corner(-r, r)}h-${sw}${corner(-r, -r)}v-${sh}${corner(r, -r)}z`
  },
}

// Makes the first "m" of a path absolute: after another path it would be relative to that path's end.
function fromStart(d: string) {
  return d.replace(/^m(-?[\d.]+[ ,]?-?[\d.]+)(?=([ ,\d.-])?)/, (_, point, more) => `M${point}${more ? 'l' : ''}`)
}

function ellipse(cx: number, cy: number, rx: number, ry: number) {
  return `M${round(cx - rx)} ${cy}a${rx} ${ry} 0 1 0 ${round(2 * rx)} 0a${rx} ${ry} 0 1 0 ${round(-2 * rx)} 0z`
}

function outline(body: string): string {
  return [...body.matchAll(/<(\w+)([^>]*)>/g)]
    .filter(([, tag]) => tag !== 'g')
    .map(([, tag = '', rest = '']) => {
      const attributes = Object.fromEntries([...rest.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, k, v]) => [k, v]))
      const convert = toPath[tag]
      if (!convert) throw new Error(`cannot turn <${tag}> into a path`)
      return convert(attributes)
    })
    .join('')
}

type Icons = { icons: Record<string, { body: string }> }
const source = new URL('../node_modules/@iconify-json/lucide/icons.json', import.meta.url)
const { icons } = JSON.parse(readFileSync(source, 'utf8')) as Icons

const lines = Object.entries(names).map(([name, value]) => {
  const body = icons[value]?.body
  if (!body && !value.startsWith('M')) throw new Error(`no icon called ${value}`)
  return `  ${name}: '${body ? outline(body) : value}',`
})

writeFileSync(
  new URL('../app/components/Icon/lines.ts', import.meta.url),
  `// Written by scripts/icons.ts. Outlines on a grid of 24, from Lucide (ISC licence, https://lucide.dev/license).
// biome-ignore format: one icon a line
export const lines = {
${lines.join('\n')}
}
`,
)
