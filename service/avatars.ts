/** Pictures that the service has from the start. */

const colours = ['#f2c6a0', '#a9d3c2', '#b9c9ec', '#f0b7b3', '#d9cdea', '#f3dc9b']
const colourOf = (id: string) => colours[[...id].reduce((sum, sign) => sum + sign.charCodeAt(0), 0) % colours.length]

const drawn = (id: string, shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200"><rect width="200" height="200" fill="${colourOf(id)}"/>${shapes}</svg>`

export const avatarSvg = (id: string) =>
  drawn(id, '<g fill="#fff"><circle cx="100" cy="82" r="36"/><path d="M36 190a64 58 0 0 1 128 0z"/></g>')
export const companySvg = (id: string) =>
  drawn(
    id,
    '<path fill="#fff" d="M56 160V60l50-20v40h38v80zm16-76v12h18V84zm0 28v12h18v-12zm48-8v12h12v-12zm0 24v12h12v-12z"/>',
  )
export const placeSvg = (id: string) =>
  drawn(
    id,
    '<path fill="#fff" d="M100 44a38 38 0 0 0-38 38c0 30 38 72 38 72s38-42 38-72a38 38 0 0 0-38-38zm0 24a14 14 0 1 1 0 28 14 14 0 0 1 0-28z"/>',
  )
