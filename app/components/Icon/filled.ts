import { lines } from './lines'

type Filled = { area: string; over?: string }

const disc = 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0-20 0z'
const square = 'M5 3h14a2 2 0 0 1 2 2v14a2 2 0 0 1-2 2h-14a2 2 0 0 1-2-2v-14a2 2 0 0 1 2-2z'

/** Filled variants of icons: shapes to fill, and white lines above them. */
export const filledForms: Partial<Record<keyof typeof lines, Filled>> = {
  home: {
    area: 'M3 10a2 2 0 0 1 .709-1.528l7-6a2 2 0 0 1 2.582 0l7 6A2 2 0 0 1 21 10v9a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2z',
    over: 'M8.5 14.5c1.6 2 5.4 2 7 0',
  },
  job: {
    area: 'M4 6h16a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2h-16a2 2 0 0 1-2-2v-10a2 2 0 0 1 2-2z',
    over: 'M12 12h.01M22 13a18.15 18.15 0 0 1-20 0',
  },
  friends: { area: 'M5 8a5 5 0 1 0 10 0a5 5 0 1 0-10 0zM18 21a8 8 0 0 0-16 0z' },
  resource: { area: lines.resource },
  message: {
    area: 'M2.992 16.342a2 2 0 0 1 .094 1.167l-1.065 3.29a1 1 0 0 0 1.236 1.168l3.413-.998a2 2 0 0 1 1.099.092a10 10 0 1 0-4.777-4.719z',
    over: 'M8 12h.01M12 12h.01M16 12h.01',
  },
  profile: { area: 'M7 8a5 5 0 1 0 10 0a5 5 0 1 0-10 0zM20 21a8 8 0 0 0-16 0z' },

  checkbox: { area: square, over: 'M7.5 12.3l3.2 3.2 6-6.7' },
  radio: { area: 'M7 12a5 5 0 1 0 10 0a5 5 0 1 0-10 0z' },
  success: { area: disc, over: 'M16 9l-5.5 5.5L8 12' },
  clear: { area: disc, over: 'M15 9l-6 6m0-6l6 6' },
  info: { area: disc, over: 'M12 16v-4M12 8h.01' },
  help: { area: disc, over: 'M9.09 9a3 3 0 0 1 5.83 1c0 2-3 3-3 3M12 17h.01' },
  warning: {
    area: 'M21.73 18l-8-14a2 2 0 0 0-3.48 0l-8 14A2 2 0 0 0 4 21h16a2 2 0 0 0 1.73-3z',
    over: 'M12 9v4m0 4h.01',
  },
  verified: {
    area: 'M3.85 8.62a4 4 0 0 1 4.78-4.77a4 4 0 0 1 6.74 0a4 4 0 0 1 4.78 4.78a4 4 0 0 1 0 6.74a4 4 0 0 1-4.77 4.78a4 4 0 0 1-6.75 0a4 4 0 0 1-4.78-4.77a4 4 0 0 1 0-6.76z',
    over: 'M16 9l-5.5 5.5L8 12',
  },
  man: { area: disc, over: 'M7.2 13.6a3.2 3.2 0 1 0 6.4 0a3.2 3.2 0 1 0-6.4 0zM12.7 11.3L16.6 7.4M13.2 7.4h3.4v3.4' },
  woman: { area: disc, over: 'M8.8 9.6a3.2 3.2 0 1 0 6.4 0a3.2 3.2 0 1 0-6.4 0zM12 12.8v5.2M9.7 15.6h4.6' },

  wechat: {
    area: 'M16.4 7.3A7.3 6.3 0 1 0 3 11.75L3.2 15.9L5.1 13.76A7.3 6.3 0 0 0 7.4 14.7A8.5 7.6 0 0 1 16.4 7.3zM19.1 19.3A6.1 5.2 0 1 1 21.2 17.5L21.4 20.9z',
  },
  star: { area: lines.star },
  heart: { area: lines.heart },
  thumb: {
    area: 'M15 5.88L14 10h5.83a2 2 0 0 1 1.92 2.56l-2.33 8A2 2 0 0 1 17.5 22H4a2 2 0 0 1-2-2v-8a2 2 0 0 1 2-2h2.76a2 2 0 0 0 1.79-1.11L12 2a3.13 3.13 0 0 1 3 3.88',
    over: 'M7 10v12',
  },
  location: {
    area: 'M20 10c0 4.993-5.539 10.193-7.399 11.799a1 1 0 0 1-1.202 0C9.539 20.193 4 14.993 4 10a8 8 0 0 1 16 0z',
    over: 'M9 10a3 3 0 1 0 6 0a3 3 0 1 0-6 0z',
  },
}
