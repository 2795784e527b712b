import { StyleSheet } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Press } from '#/components/Press/Press'
import { Color } from '#/core/theme'

interface Props {
  /** File id of the picture. */
  image: string
  /** Label for screen readers. */
  label?: string
  onPress: () => void
}

/** Floating picture at the lower right that opens a promotion. */
export const FloatingPicture = ({ image, label, onPress }: Props) => (
  <Press accessibilityLabel={label} onPress={onPress} style={styles.place}>
    <CacheImage id={image} autoHeight color={Color.primary} style={styles.picture} />
  </Press>
)

const styles = StyleSheet.create({
  place: { position: 'absolute', right: 10, bottom: 20 },
  picture: { width: 100, maxHeight: 60 },
})
