import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

interface Props {
  name: string
  avatar?: string
  sex?: string
  /** Time and place, below the name. */
  line?: string
  onPress: () => void
  /** Content at the right. */
  children?: ReactNode
}

/** Author of a post or comment. A press opens their profile; the picture has the name as its label. */
export const Author = ({ name, avatar, sex, line, onPress, children }: Props) => (
  <View style={styles.author}>
    <Press accessibilityLabel={name} hitSlop={4} onPress={onPress}>
      <Portrait id={avatar} sex={sex} size={40} />
    </Press>
    <View style={styles.words}>
      <Text aria-hidden numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      {!!line && (
        <Text numberOfLines={1} style={styles.line}>
          {line}
        </Text>
      )}
    </View>
    {children}
  </View>
)

const styles = StyleSheet.create({
  author: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1 },
  name: { ...Font.font15, color: Color.textDark },
  line: { ...Font.font12, color: Color.textGray },
})
