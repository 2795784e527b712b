import { StyleSheet, Text, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { ExpandBox } from '#/components/ExpandBox/ExpandBox'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font, usePageSize } from '#/core/theme'
import type { PositionGroupRecord } from '#contract'
import { FoldedTiles } from './FoldedTiles'

const COLUMNS = 5
const HEIGHT = 80
const ICON = 42

interface Props {
  data: readonly PositionGroupRecord[]
  onPress: (group: PositionGroupRecord) => void
}

/** Tiles for groups of positions. */
export const JobGroups = ({ data, onPress }: Props) => {
  const width = (usePageSize().width - 10) / COLUMNS
  const tile = (group: PositionGroupRecord) => (
    <Press onPress={() => onPress(group)} style={[styles.tile, { width }]}>
      <CacheImage id={group.icon} isStill color={Color.primary} style={styles.icon} />
      <Text numberOfLines={1} style={styles.title}>
        {group.title}
      </Text>
    </Press>
  )
  return (
    <View style={styles.groups}>
      <FoldedTiles
        data={data}
        columns={COLUMNS}
        height={HEIGHT}
        renderTile={tile}
        renderMore={(isOpen, unfold) => (
          <Press aria-expanded={isOpen} onPress={unfold} style={[styles.tile, { width }]}>
            <Icon name="gridView" size={24} color={isOpen ? Color.primary : Color.textGray} style={styles.more} />
            <Text numberOfLines={1} style={styles.title}>
              {i('更多')}
            </Text>
          </Press>
        )}
        renderRest={rest => <ExpandBox data={rest} renderItem={tile} style={styles.rest} />}
        frame={45}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  groups: { paddingHorizontal: 5 },
  tile: { height: HEIGHT, alignItems: 'center', justifyContent: 'center', gap: 4 },
  icon: { width: ICON, height: ICON, borderRadius: 14 },
  more: {
    width: ICON,
    height: ICON,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: Color.lineDark,
  },
  title: { ...Font.font12, maxWidth: '96%', color: Color.text },
  rest: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 15, backgroundColor: '#f6f6f5' },
})
