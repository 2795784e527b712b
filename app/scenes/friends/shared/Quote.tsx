import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Color, Font } from '#/core/theme'

interface Props {
  /** Author and text of the quoted post; posts with pictures only have no text. */
  name: string
  content: string
  /** A comment on it; the post is then shown in a nested box. */
  children?: ReactNode
}

/** Quotation in a grey box. */
export const Quote = ({ name, content, children }: Props) => {
  const post = (
    <>
      <Text numberOfLines={1} style={styles.name}>
        @{name}
      </Text>
      <Text numberOfLines={2} style={styles.text}>
        {content || '[图片]'}
      </Text>
    </>
  )
  return (
    <View style={styles.box}>
      {children ? (
        <>
          <Text numberOfLines={2} style={styles.text}>
            {children}
          </Text>
          <View style={styles.inner}>{post}</View>
        </>
      ) : (
        post
      )}
    </View>
  )
}

/** A name within a text. */
export const AtName = ({ name, onPress }: { name?: string; onPress: () => void }) => (
  <Text>
    <Text accessibilityRole="link" onPress={onPress} style={styles.name}>
      @{name}
    </Text>
    {'  '}
  </Text>
)

const styles = StyleSheet.create({
  box: { padding: 10, gap: 6, borderRadius: 4, backgroundColor: Color.lineDark },
  inner: { padding: 8, borderRadius: 4, backgroundColor: Color.white },
  name: { ...Font.font13, color: Color.primary },
  text: { ...Font.font13, color: Color.textLight },
})
