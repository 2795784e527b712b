import type { SVGProps } from 'react'

export const Path = 'path'

export function Svg(props: SVGProps<SVGSVGElement>) {
  return <svg aria-hidden style={{ flexShrink: 0 }} {...props} />
}

type SvgXmlProps = { xml: string; width: number; height: number }

export function SvgXml({ xml, width, height }: SvgXmlProps) {
  return (
    <img alt="" src={`data:image/svg+xml,${encodeURIComponent(xml)}`} width={width} height={height} draggable={false} />
  )
}
