import { StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { ListEmptyIcon } from './ListEmptyIcon'

interface Props {
  lines: readonly string[]
  /** Label of the button that leads to something for the list. */
  way?: string
  onPress: () => void
}

/** Empty state with advice and an optional button. */
export const EmptyAdvice = ({ lines, way, onPress }: Props) => (
  <View style={styles.empty}>
    <ListEmptyIcon />
    <View>
      {lines.map(line => (
        <Text key={line} style={styles.advice}>
          {i(line)}
        </Text>
      ))}
    </View>
    {way && <Button text={i(way)} onPress={onPress} style={styles.way} />}
  </View>
)

const styles = StyleSheet.create({
  empty: { alignItems: 'center', gap: 20, paddingTop: 60, paddingHorizontal: 30 },
  advice: { ...Font.font14, maxWidth: 250, textAlign: 'center', color: Color.textGray },
  way: { alignSelf: 'center', minWidth: 160 },
})
