import { type ComponentRef, type ReactNode, type RefObject, useRef } from 'react'
import { type ScrollView, View } from 'react-native'

interface Props {
  scroll: RefObject<ComponentRef<typeof ScrollView> | null>
  /** True for the entry to scroll to. */
  isChosen: boolean
  children: ReactNode
}

/** Space above the selected entry, so that earlier ones are visible. */
const ABOVE = 150

/** Scrolls a list to the selected entry when it opens. */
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
