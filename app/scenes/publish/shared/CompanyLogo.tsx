import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { PhotoUploadOverlay } from '#/components/ChoosePhoto/PhotoUploadOverlay'
import type { SinglePhotoModel } from '#/components/ChoosePhoto/SinglePhotoModel'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

interface Props {
  id: string
  /** Model of the photo field. */
  chosen: SinglePhotoModel
  onPress: () => void
}

/** A company's logo; a press replaces it. */
export const CompanyLogo = observer(({ id, chosen, onPress }: Props) => (
  <Press accessibilityLabel="LOGO" onPress={onPress} style={styles.whole}>
    <View>
      {id ? (
        <CacheImage id={id} style={styles.logo} color={Color.primary} />
      ) : (
        <View style={[styles.logo, styles.empty]}>
          <Icon name="camera" size={28} color={Color.textGray} />
        </View>
      )}
      <PhotoUploadOverlay photo={chosen.shown} size={72} />
    </View>
    <Text style={styles.text}>LOGO</Text>
  </Press>
))

const styles = StyleSheet.create({
  whole: { alignSelf: 'center', alignItems: 'center', paddingVertical: 16, gap: 6 },
  logo: { width: 72, height: 72, borderRadius: 36 },
  empty: { alignItems: 'center', justifyContent: 'center', backgroundColor: Color.lineDark },
  text: { ...Font.font13, color: Color.textGray },
})
