import { type ComponentRef, type ReactNode, type RefObject, useRef } from 'react'
import { type ScrollView, View } from 'react-native'

interface Props {
  scroll: RefObject<ComponentRef<typeof ScrollView> | null>
  /** The list opens with this entry in sight. */
  isChosen: boolean
  children: ReactNode
}

/** So much of the list stays above the entry. */
const ABOVE = 150

/** An entry of a list that begins at what was chosen before. */
export const ScrollToChosen = ({ scroll, isChosen, children }: Props) => {
  const place = useRef<ComponentRef<typeof View>>(null)
  const isPlaced = useRef(false)
  const show = () => {
    const content = scroll.current?.getInnerViewRef()
    if (isPlaced.current || !content) return
    isPlaced.current = true
    if (!isChosen) return
    const lead = (_x: number, y: number) => scroll.current?.scrollTo({ y: Math.max(0, y - ABOVE), animated: false })
    place.current?.measureLayout(content, lead, () => {})
  }
  return (
    <View ref={place} onLayout={show}>
      {children}
    </View>
  )
}
