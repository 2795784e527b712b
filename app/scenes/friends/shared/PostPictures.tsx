import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'

/** The room that is kept for a single picture until its own height is known. */
const USUAL = 0.625
const ROUND = 4

/** The pictures of a post: a single one in its own form, two side by side, more in rows of three. */
export const PostPictures = ({ images, onPress }: { images: readonly string[]; onPress: (at: number) => void }) => {
  const { width } = useWindowDimensions()
  if (!images.length) return null
  const side = Math.floor(
    images.length === 1 ? width - 150 : images.length === 2 ? (width - 100) / 2 : (width - 70) / 3,
  )
  return (
    <View style={styles.pictures}>
      {images.map((id, at) => (
        <Press
          // biome-ignore lint/suspicious/noArrayIndexKey: the same picture may stand twice
          key={at}
          accessibilityLabel={`${i('照片')}${at + 1}`}
          onPress={() => onPress(at)}
          style={[styles.picture, images.length === 1 ? { minHeight: side * USUAL } : { width: side, height: side }]}
        >
          {images.length === 1 ? (
            <CacheImage
              id={id}
              color={Color.primary}
              autoHeight
              autoWidth
              style={{ width: side, borderRadius: ROUND }}
            />
          ) : (
            <CacheImage id={id} color={Color.primary} style={{ width: side, height: side, borderRadius: ROUND }} />
          )}
        </Press>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  picture: { borderRadius: ROUND, backgroundColor: Color.backgroudV2 },
})
