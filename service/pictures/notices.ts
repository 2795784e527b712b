import encodeQR from 'qr'
import { outline } from './outline.ts'
import { bannerSvg, numberOf } from './places.ts'

/** Pictures that say what they lead to; a number in their id chooses the words. */

export const articles = [
  { page: 'interview', title: '日本企业面试前要准备什么' },
  { page: 'resume', title: '三步写好简历' },
  { page: 'fair', title: 'Kivo求职周' },
  { page: 'publish', title: '怎样写出吸引人的招聘信息' },
  { page: 'hire', title: '三步找到合适的人' },
] as const

/** A banner with its title near the lower edge, which some places cut off a little. */
export const titledSvg = (id: string) => {
  const { title } = articles[numberOf(id) % articles.length] ?? articles[0]
  const words = `<path fill="#333" d="${outline(title, 32, 252, 42, true)}"/>`
  return bannerSvg(id).replace('</svg>', `<path fill="#fff" fill-opacity=".9" d="M0 198H750V300H0z"/>${words}</svg>`)
}

/** The small picture that floats over a list. */
export const activitySvg = () =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="300" height="170" viewBox="0 0 300 170"><rect width="300" height="170" rx="28" fill="#ff8533"/><circle cx="262" cy="34" r="52" fill="#ffb37f"/><path fill="#fff" d="${outline('Kivo', 34, 78, 60, true)}${outline('求职周', 34, 146, 60, true)}"/></svg>`

/** By which one adds the customer service in WeChat. */
export const serviceCodeSvg = (id: string) =>
  encodeQR(numberOf(id) === 2 ? 'kivo_recruit' : 'kivo_service', 'svg', { border: 2 })
