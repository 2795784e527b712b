import type { ReactElement } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { IconCompanyIdentification } from '#/components/IconCompanyIdentification/IconCompanyIdentification'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

interface Props {
  /** File id of the picture. */
  avatar?: string
  /** Replaces the avatar. */
  picture?: ReactElement
  name?: string
  /** Job title and company. */
  words?: string
  /** True for a certified company. */
  certified?: boolean
  /** Makes the card pressable, with an arrow. */
  onPress?: () => void
  /** Shows the avatar behind the name. */
  reversed?: boolean
}

/** Card of an offer's publisher. */
export const RecruiterCard = ({
  avatar,
  picture = <Portrait id={avatar} size={56} />,
  name,
  words,
  certified = false,
  onPress,
  reversed = false,
}: Props) => (
  <Press style={[styles.card, reversed && styles.reversed]} disabled={!onPress} onPress={onPress}>
    {picture}
    <View style={styles.texts}>
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      <View style={styles.line}>
        <Text style={styles.words} numberOfLines={1}>
          {words}
        </Text>
        {certified && <IconCompanyIdentification />}
      </View>
    </View>
    {onPress && <Icon name="right" size={18} color={Color.textGray} />}
  </Press>
)

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 20, paddingVertical: 14 },
  reversed: { flexDirection: 'row-reverse' },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center' },
  name: { ...Font.font16, ...Font.fontBold, color: Color.textDark },
  words: { ...Font.font13, color: Color.textLight, flexShrink: 1 },
})
