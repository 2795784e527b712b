import { numberOf } from './places.ts'

// Logos of the sample companies: white on a colour, different for neighbouring ids.

const colours = ['#2a9d97', '#ff8533', '#4a7fb5', '#f2737a', '#56657a', '#7c6bb0', '#5aa469', '#d88b16', '#38c1b9']

const petals = [0, 72, 144, 216, 288]
  .map(
    turn =>
      `<path d="M100 96C82 80 84 56 94 48L100 55L106 48C116 56 118 80 100 96z" transform="rotate(${turn} 100 100)"/>`,
  )
  .join('')

const marks = [
  // a mountain under the sun
  '<path d="M44 146L84 82H116L156 146z"/><path d="M84 82L92 69H108L116 82L108 92L100 84L92 92z" opacity=".55"/><circle cx="140" cy="66" r="13"/>',
  // waves
  '<path d="M46 82q13.500-20 27 0t27 0t27 0t27 0M46 108q13.500-20 27 0t27 0t27 0t27 0M46 134q13.500-20 27 0t27 0t27 0t27 0" fill="none" stroke="#fff" stroke-width="11" stroke-linecap="round"/>',
  petals,
  // two leaves
  '<path d="M98 152C52 146 42 104 48 66C86 72 104 104 98 152zM106 142C104 108 122 84 154 80C158 112 142 138 106 142z"/>',
  // linked rings
  '<path d="M52 100a28 28 0 1 0 56 0a28 28 0 1 0-56 0zM92 100a28 28 0 1 0 56 0a28 28 0 1 0-56 0z" fill="none" stroke="#fff" stroke-width="12"/>',
  // a gate
  '<path d="M46 58Q100 68 154 58V74Q100 82 46 74zM58 94H142V106H58zM66 76H79L76 150H62zM121 76H134L138 150H124z"/>',
  // rising bars
  '<rect x="50" y="106" width="22" height="42" rx="6"/><rect x="89" y="82" width="22" height="66" rx="6"/><rect x="128" y="54" width="22" height="94" rx="6"/>',
  // a folded bird
  '<path d="M42 92L96 106L116 50L124 108L158 96L122 130L84 146L94 122z"/>',
  // a honeycomb cell
  '<path d="M100 46L147 73V127L100 154L53 127V73z"/><circle cx="100" cy="100" r="20" fill="GROUND"/>',
  // a star
  '<path d="M100 42Q109 91 158 100Q109 109 100 158Q91 109 42 100Q91 91 100 42z"/>',
  // a rising sun
  '<path d="M60 126a40 40 0 0 1 80 0z"/><path d="M100 58v12M60 74l8 9M140 74l-8 9M40 108l11 4M160 108l-11 4M44 142h112" fill="none" stroke="#fff" stroke-width="9" stroke-linecap="round"/>',
]

export function companySvg(id: string) {
  const number = numberOf(id)
  const ground = colours[(number * 4) % colours.length] ?? ''
  const mark = marks[(number * 3) % marks.length]?.replace('GROUND', ground)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 200 200"><rect width="200" height="200" fill="${ground}"/><g fill="#fff">${mark}</g></svg>`
}
