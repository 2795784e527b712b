import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { PhotoUploadOverlay } from './PhotoUploadOverlay'
import type { SinglePhotoModel } from './SinglePhotoModel'

interface Props {
  /** File id; empty shows a camera icon. */
  photo: string
  /** Model of the photo field. */
  portrait: SinglePhotoModel
  /** Texts below the photo. */
  lines: string[]
  onPress: () => void
}

/** The photo at the top of a form about a person. */
export const FormPhoto = observer(({ photo, portrait, lines, onPress }: Props) => (
  <View style={styles.whole}>
    <Press accessibilityLabel={i('头像')} onPress={onPress}>
      {photo ? (
        <CacheImage id={photo} color={Color.primary} style={styles.photo} />
      ) : (
        <View style={[styles.photo, styles.empty]}>
          <Icon name="camera" size={30} color={Color.textGray} />
        </View>
      )}
      <PhotoUploadOverlay photo={portrait.shown} size={76} />
      <View style={styles.badge}>
        <Icon name="pen" size={12} color={Color.white} />
      </View>
    </Press>
    {lines.map(line => (
      <Text key={line} aria-hidden={line === i('头像')} style={styles.line}>
        {line}
      </Text>
    ))}
  </View>
))

const styles = StyleSheet.create({
  whole: { alignItems: 'center', paddingHorizontal: 20, paddingVertical: 18, gap: 4, backgroundColor: Color.white },
  photo: { width: 76, height: 76, borderRadius: 38, marginBottom: 4 },
  empty: { alignItems: 'center', justifyContent: 'center', backgroundColor: Color.lineDark },
  badge: {
    position: 'absolute',
    right: 0,
    bottom: 4,
    width: 24,
    height: 24,
    borderRadius: 12,
    borderWidth: 2,
    borderColor: Color.white,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Color.primary,
  },
  line: { ...Font.font13, textAlign: 'center', color: Color.textGray },
})
