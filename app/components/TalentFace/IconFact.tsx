import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { Color, Font } from '#/core/theme'

interface Props {
  icon: IconName
  text?: string
}

/** A fact of an IT case or talent, half a line wide, or a whole line if it is alone. */
export const IconFact = ({ icon, text }: Props) =>
  text ? (
    <View style={styles.fact}>
      <Icon name={icon} size={15} color={Color.textGray} />
      <Text style={styles.text} numberOfLines={1}>
        {text}
      </Text>
    </View>
  ) : null

export const IconFacts = ({ children }: { children: ReactNode }) => <View style={styles.facts}>{children}</View>

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 6 },
  fact: {
    minWidth: '50%',
    maxWidth: '100%',
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
  },
  text: { ...Font.font13, color: Color.textLight, flexShrink: 1 },
})
