import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Color, Font } from '#/core/theme'
import { Pressable } from '#/platform/pressable'
import { Author } from './Author'
import { Likes } from './Likes'
import { toPerson } from './toPerson'

interface Line {
  commentUser: string
  name: string
  avatar?: string
  sex?: string
  time: string
  likeCount: number
  isLikePress: boolean
}

interface Props {
  line: Line
  place: string
  onPress: () => void
  onLike: () => void
  /** The text, and content below it. */
  children: ReactNode
}

/** Row of a comment or reply. */
export const LineRow = ({ line, place, onPress, onLike, children }: Props) => (
  <Pressable accessible={false} onPress={onPress} style={styles.row}>
    <Author {...line} line={`${line.time} ${place}`} onPress={() => toPerson(line.commentUser)}>
      <Likes {...line} onPress={onLike} />
    </Author>
    <View style={styles.words}>{children}</View>
  </Pressable>
)

interface TextProps {
  onPress: () => void
  /** True if the text contains a link, which a button must not contain. */
  hasLink?: boolean
  children: ReactNode
}

/** Text of a comment; a press replies to it, also with a screen reader. */
export const LineText = ({ onPress, hasLink = false, children }: TextProps) => (
  <Text accessibilityRole={hasLink ? undefined : 'button'} onPress={onPress} style={styles.text}>
    {children}
  </Text>
)

const styles = StyleSheet.create({
  row: {
    paddingHorizontal: 20,
    paddingVertical: 10,
    gap: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  words: { paddingLeft: 50, gap: 6 },
  text: { ...Font.font15, color: Color.textDark },
})
