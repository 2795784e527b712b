import { type ComponentRef, useRef } from 'react'
import { type LayoutChangeEvent, ScrollView, type ScrollViewProps, TextInput } from 'react-native'

/** So much of a field has to be seen by whoever types in it. */
const SEEN = 70

/** Fields that scroll. When the keyboard takes the room, the one that is typed in stays in view. */
export const FieldScroll = (props: ScrollViewProps) => {
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null)
  const top = useRef(0)
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const content = scroll.current?.getInnerViewRef()
    // A browser, which does it by itself, does not name the field.
    const field = TextInput.State.currentlyFocusedInput?.()
    if (!content || !field) return
    field.measureLayout(
      content,
      (_left, fieldTop) => {
        const end = fieldTop + SEEN - nativeEvent.layout.height
        if (end > top.current) scroll.current?.scrollTo({ y: end })
      },
      () => {},
    )
  }
  return (
    <ScrollView
      ref={scroll}
      onLayout={onLayout}
      scrollEventThrottle={50}
      onScroll={event => {
        top.current = event.nativeEvent.contentOffset.y
      }}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      {...props}
    />
  )
}
