import type { SVGProps } from 'react'

export const Path = 'path'

export function Svg(props: SVGProps<SVGSVGElement>) {
  return <svg aria-hidden style={{ flexShrink: 0 }} {...props} />
}

type SvgXmlProps = { xml: string; width: number; height: number }

/** Inline SVG: as an image, each would be a document of its own to the browser. */
export function SvgXml({ xml, width, height }: SvgXmlProps) {
  const drawing = xml.replace(/ width="\d+" height="\d+"/, ` width="${width}" height="${height}"`)
  // biome-ignore lint/security/noDangerouslySetInnerHtml: nothing of it comes from outside
  return <div aria-hidden style={{ display: 'flex' }} dangerouslySetInnerHTML={{ __html: drawing }} />
}
