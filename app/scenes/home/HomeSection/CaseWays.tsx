import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i, j } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { PositionGroupRecord } from '#contract'
import { FoldedTiles } from './FoldedTiles'

const COLUMNS = 4
const HEIGHT = 39

/** A frame with its title in the upper border. */
const Box = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.box}>
    <Text accessibilityRole="header" style={styles.heading}>
      {title}
    </Text>
    {children}
  </View>
)

interface TileProps {
  text: string
  icon: 'right' | 'down' | 'up'
  isOpen?: boolean
  onPress: () => void
}

const Tile = ({ text, icon, isOpen, onPress }: TileProps) => (
  <Press aria-expanded={isOpen} onPress={onPress} style={[styles.tile, isOpen && styles.open]}>
    <Icon name={icon} size={10} color={Color.primary} />
    <Text numberOfLines={1} style={styles.text}>
      {text}
    </Text>
  </Press>
)

interface Props {
  data: readonly PositionGroupRecord[]
  onPress: (group: PositionGroupRecord) => void
  onAllPress: () => void
}

/** Tiles for IT cases: all, by language, and by phase. */
export const CaseWays = ({ data, onPress, onAllPress }: Props) => {
  const of = (category: PositionGroupRecord['itCategory']) => data.filter(({ itCategory }) => itCategory === category)
  const tile = (group: PositionGroupRecord) => <Tile text={group.title} icon="right" onPress={() => onPress(group)} />
  const languages = of('workLanguage')
  const phases = of('workProject')
  return (
    <View style={styles.ways}>
      <Press onPress={onAllPress} style={styles.all}>
        <Icon name="project" size={20} color={Color.primary} />
        <Text style={styles.allText}>{i('【検索】全ての案件')}</Text>
        <Icon name="right" size={18} color={Color.primary} />
      </Press>
      {languages.length > 0 && (
        <Box title={i('【検索】開発言語別')}>
          <FoldedTiles
            data={languages}
            columns={COLUMNS}
            height={HEIGHT}
            renderTile={tile}
            renderMore={(isOpen, unfold) => (
              <Tile text={j('更多')} icon={isOpen ? 'up' : 'down'} isOpen={isOpen} onPress={unfold} />
            )}
          />
        </Box>
      )}
      {phases.length > 0 && (
        <Box title={i('【検索】作業工程別')}>
          <View style={styles.phases}>
            {phases.map(phase => (
              <Tile key={phase._id} text={phase.title} icon="right" onPress={() => onPress(phase)} />
            ))}
          </View>
        </Box>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  ways: { paddingHorizontal: 8, paddingTop: 8, gap: 20 },
  all: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Color.primary,
    backgroundColor: Color.primaryLight,
  },
  allText: { ...Font.font15, ...Font.fontBold, flex: 1, color: Color.primary },
  box: { paddingTop: 14, paddingBottom: 6, borderWidth: 1, borderRadius: 8, borderColor: Color.primary },
  heading: {
    ...Font.font14,
    ...Font.fontBold,
    position: 'absolute',
    top: -11,
    left: 8,
    paddingHorizontal: 4,
    color: Color.primary,
    backgroundColor: Color.white,
  },
  phases: { flexDirection: 'row', flexWrap: 'wrap' },
  tile: {
    width: '25%',
    height: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 1,
    paddingLeft: 3,
    borderRadius: 4,
  },
  open: { backgroundColor: Color.primaryLight },
  text: { ...Font.font12, flexShrink: 1, color: Color.text },
})
