import { type ReactNode, useRef } from 'react'
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native'

interface Props {
  onMore: () => void
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Scroll view that requests more near its end, and until it is filled. */
export const GrowingList = ({ onMore, style, children }: Props) => {
  const seen = useRef({ height: 0, content: 0, offset: 0 })
  const look = (now: Partial<typeof seen.current>) => {
    const { height, content, offset } = Object.assign(seen.current, now)
    if (height && content && content - offset - height < height / 10) onMore()
  }
  return (
    <ScrollView
      style={style}
      scrollEventThrottle={100}
      onLayout={({ nativeEvent }) => look({ height: nativeEvent.layout.height })}
      onContentSizeChange={(_, content) => look({ content })}
      onScroll={({ nativeEvent }) => look({ offset: nativeEvent.contentOffset.y })}
    >
      {children}
    </ScrollView>
  )
}
