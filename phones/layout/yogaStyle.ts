import { pascalCase } from 'es-toolkit/string/pascalCase'
import type * as Yoga from 'yoga-layout'
import type { Edge, Node } from 'yoga-layout'

declare global {
  var yoga: typeof Yoga
}

type Length = number | `${number}%`
type Setter<Value> = (node: Node, value: Value) => void

/** Converts keywords: 'space-between' becomes Yoga's SpaceBetween. */
const word =
  <Value extends number>(values: Record<string, Value | string>, set: Setter<Value>): Setter<string> =>
  (node, name) => {
    const value = values[pascalCase(name)]
    if (typeof value === 'number') set(node, value)
  }

const { Align, BoxSizing, Display, FlexDirection, Gutter, Justify, Overflow, PositionType, Wrap } = yoga

/** Yoga setters by style name. */
const setters: Record<string, Setter<never>> = {
  flexDirection: word(FlexDirection, (node, value) => node.setFlexDirection(value)),
  justifyContent: word(Justify, (node, value) => node.setJustifyContent(value)),
  alignItems: word(Align, (node, value) => node.setAlignItems(value)),
  alignSelf: word(Align, (node, value) => node.setAlignSelf(value)),
  alignContent: word(Align, (node, value) => node.setAlignContent(value)),
  flexWrap: word(Wrap, (node, value) => node.setFlexWrap(value)),
  overflow: word(Overflow, (node, value) => node.setOverflow(value)),
  display: word(Display, (node, value) => node.setDisplay(value)),
  position: word(PositionType, (node, value) => node.setPositionType(value)),
  boxSizing: word(BoxSizing, (node, value) => node.setBoxSizing(value)),
  flex: (node, value: number) => node.setFlex(value),
  flexGrow: (node, value: number) => node.setFlexGrow(value),
  flexShrink: (node, value: number) => node.setFlexShrink(value),
  flexBasis: (node, value: Length) => node.setFlexBasis(value),
  width: (node, value: Length) => node.setWidth(value),
  height: (node, value: Length) => node.setHeight(value),
  minWidth: (node, value: Length) => node.setMinWidth(value),
  minHeight: (node, value: Length) => node.setMinHeight(value),
  maxWidth: (node, value: Length) => node.setMaxWidth(value),
  maxHeight: (node, value: Length) => node.setMaxHeight(value),
  aspectRatio: (node, value: number) => node.setAspectRatio(value),
  gap: (node, value: Length) => node.setGap(Gutter.All, value),
  columnGap: (node, value: Length) => node.setGap(Gutter.Column, value),
  rowGap: (node, value: Length) => node.setGap(Gutter.Row, value),
}
const { All, ...sides } = yoga.Edge
for (const [name, edge] of Object.entries({ ...sides, '': All })) {
  if (typeof edge === 'string') continue
  const at = edge as Edge
  setters[name.toLowerCase()] = (node, value: Length) => node.setPosition(at, value)
  setters[`margin${name}`] = (node, value: Length) => node.setMargin(at, value)
  setters[`padding${name}`] = (node, value: Length) => node.setPadding(at, value)
  setters[`border${name}Width`] = (node, value: number) => node.setBorder(at, value)
}

export type Style = Record<string, unknown>

export const setStyle = (node: Node, style: Style) => {
  for (const [name, value] of Object.entries(style)) {
    const isSet = typeof value === 'number' || typeof value === 'string'
    if (isSet) setters[name]?.(node, value as never)
  }
}
