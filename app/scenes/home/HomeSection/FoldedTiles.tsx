import { Fragment, type ReactNode, useEffect, useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'

interface Props<Tile> {
  data: readonly Tile[]
  /** Tiles to a line. */
  columns: number
  /** Of a line. */
  height: number
  renderTile: (tile: Tile) => ReactNode
  /** Ends the second line where there are more than two, and unfolds the others. */
  renderMore: (isOpen: boolean, onPress: () => void) => ReactNode
  /** What stands around the others, and how much higher than their lines it is. */
  renderRest?: (rest: readonly Tile[]) => ReactNode
  frame?: number
}

/** Two lines of tiles; those for which there is no room unfold below them. */
export const FoldedTiles = <Tile extends { _id: string }>({
  data,
  columns,
  height,
  renderTile,
  renderMore,
  renderRest,
  frame = 0,
}: Props<Tile>) => {
  const [isOpen, setOpen] = useState(false)
  const tiles = (shown: readonly Tile[]) => shown.map(tile => <Fragment key={tile._id}>{renderTile(tile)}</Fragment>)
  const room = 2 * columns
  if (data.length <= room) return <View style={styles.tiles}>{tiles(data)}</View>
  const rest = data.slice(room - 1)
  return (
    <>
      <View style={styles.tiles}>
        {tiles(data.slice(0, room - 1))}
        {renderMore(isOpen, () => setOpen(!isOpen))}
      </View>
      <Unfolding isOpen={isOpen} height={height * Math.ceil(rest.length / columns) + frame}>
        {renderRest?.(rest) ?? <View style={styles.tiles}>{tiles(rest)}</View>}
      </Unfolding>
    </>
  )
}

const Unfolding = ({ isOpen, height, children }: { isOpen: boolean; height: number; children: ReactNode }) => {
  const [at] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const moving = Animated.timing(at, { toValue: isOpen ? height : 0, duration: 150, useNativeDriver: false })
    moving.start()
    return () => moving.stop()
  }, [at, isOpen, height])
  return <Animated.View style={{ height: at, overflow: 'hidden' }}>{isOpen && children}</Animated.View>
}

const styles = StyleSheet.create({ tiles: { flexDirection: 'row', flexWrap: 'wrap' } })
