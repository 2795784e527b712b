import { StyleSheet, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Icon } from '#/components/Icon/Icon'
import { CONST } from '#/core/ServiceHub'
import { Color } from '#/core/theme'

interface Props {
  /** File id; without one a default avatar is shown. */
  id?: string
  size?: number
  /** Shown as a badge at the lower right. */
  sex?: string
}

const marks = { M: { name: 'man', color: Color.blue }, F: { name: 'woman', color: Color.red } } as const
const isKnown = (sex: string): sex is keyof typeof marks => Object.hasOwn(marks, sex)

/** Round avatar of a person. */
export const Portrait = ({ id, size = 46, sex = '' }: Props) => (
  <View style={{ width: size, height: size }}>
    <CacheImage
      id={id || CONST.DEFAULT_AVATAR[0]}
      color={Color.primary}
      style={{ width: size, height: size, borderRadius: size / 2 }}
    />
    {isKnown(sex) && (
      <View style={styles.mark}>
        <Icon {...marks[sex]} size={Math.round(size * 0.31)} filled />
      </View>
    )}
  </View>
)

const styles = StyleSheet.create({
  mark: { position: 'absolute', right: 0, bottom: 0, borderRadius: 10, backgroundColor: Color.white },
})
