import { StyleSheet, Text, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Press } from '#/components/Press/Press'
import { Color, Font, usePageSize } from '#/core/theme'
import type { MoreServiceRecord } from '#contract'

interface Props {
  data: readonly MoreServiceRecord[]
  onPress: (service: MoreServiceRecord) => void
}

const HEIGHT = 198

/** Tiles for advisory web pages, two to a line. */
export const ServiceTiles = ({ data, onPress }: Props) => {
  const width = (Math.round(usePageSize().width) - 45) / 2
  return (
    <View style={styles.tiles}>
      {data.map(service => (
        <Press
          key={service._id}
          accessibilityRole="link"
          onPress={() => onPress(service)}
          style={[styles.tile, { width }]}
        >
          <View style={styles.ground}>
            <CacheImage id={service.image} resizeMode="cover" style={{ width: width - 2, height: HEIGHT / 2 }} />
          </View>
          <View style={styles.words}>
            <Text numberOfLines={1} style={styles.title}>
              {service.title}
            </Text>
            <Text numberOfLines={2} style={styles.content}>
              {service.content}
            </Text>
          </View>
        </Press>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 13, paddingHorizontal: 16, paddingTop: 10 },
  tile: { height: HEIGHT, borderWidth: 1, borderRadius: 10, borderColor: Color.lineLight, overflow: 'hidden' },
  ground: { backgroundColor: Color.lineDark },
  words: { flex: 1, justifyContent: 'center', gap: 4, paddingHorizontal: 12 },
  title: { ...Font.font15, ...Font.fontBold, color: Color.textDark },
  content: { ...Font.font12, color: Color.textGray },
})
