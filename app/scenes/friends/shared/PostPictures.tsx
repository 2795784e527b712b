import { memo, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, usePageSize } from '#/core/theme'

/** Default proportions of a single picture until its own are known. */
const USUAL = 0.625
const ROUND = 4
const GAP = 6
const LINE = 3

/** Renders one line of pictures per frame: nine at once would slow down fast scrolling. */
const useLines = (images: readonly string[]) => {
  const ids = images.join()
  const [drawn, setDrawn] = useState({ ids, count: 0 })
  // A single picture defines the height of its row.
  const count = images.length === 1 ? 1 : drawn.ids === ids ? drawn.count : 0
  const isWhole = count >= images.length
  useEffect(() => {
    if (isWhole) return
    const frame = requestAnimationFrame(() => setDrawn({ ids, count: count + LINE }))
    return () => cancelAnimationFrame(frame)
  }, [ids, count, isWhole])
  return images.slice(0, count)
}

interface PhotoProps {
  id: string
  /** Name of the author. */
  of: string
  at: number
  side: number
  isAlone: boolean
  onPress: (at: number) => void
}

const Photo = memo(({ id, of, at, side, isAlone, onPress }: PhotoProps) => (
  <Press accessibilityLabel={`${i('照片')}${at + 1} ${of}`} onPress={() => onPress(at)} style={styles.picture}>
    <CacheImage
      id={id}
      color={Color.primary}
      autoHeight={isAlone}
      autoWidth={isAlone}
      style={{ width: side, height: isAlone ? side * USUAL : side, borderRadius: ROUND }}
    />
  </Press>
))

interface Props extends Pick<PhotoProps, 'of' | 'onPress'> {
  images: readonly string[]
}

/** Pictures of a post: a single one in its own proportions, two side by side, more in rows of three. */
export const PostPictures = ({ images, of, onPress }: Props) => {
  const { width } = usePageSize()
  const drawn = useLines(images)
  const count = images.length
  if (!count) return null
  const side = Math.floor(count === 1 ? width - 150 : count === 2 ? (width - 100) / 2 : (width - 70) / LINE)
  const lines = Math.ceil(count / LINE)
  return (
    <View style={[styles.pictures, count > 1 && { minHeight: lines * (side + GAP) - GAP }]}>
      {drawn.map((id, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same picture may stand twice
        <Photo key={index} id={id} of={of} at={index} side={side} isAlone={count === 1} onPress={onPress} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  picture: { justifyContent: 'center', borderRadius: ROUND, backgroundColor: Color.backgroudV2 },
})
