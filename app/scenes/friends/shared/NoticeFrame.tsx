import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { Color } from '#/core/theme'
import { Pressable } from '#/platform/pressable'
import { Author } from './Author'
import { toPerson } from './toPerson'

interface Props {
  /** Id of the person who did something. */
  user: string
  name: string
  avatar?: string
  sex?: string
  line: string
  onPress: () => void
  /** Content beside the name. */
  side?: ReactNode
  children: ReactNode
}

/** Row of a notice about somebody's action. */
export const NoticeFrame = ({ user, onPress, side, children, ...author }: Props) => (
  <Pressable accessible={false} onPress={onPress} style={styles.notice}>
    <Author {...author} onPress={() => toPerson(user)}>
      {side}
    </Author>
    {children}
  </Pressable>
)

const styles = StyleSheet.create({
  notice: { gap: 10, padding: 20, borderBottomWidth: 10, borderColor: Color.lineDark },
})
