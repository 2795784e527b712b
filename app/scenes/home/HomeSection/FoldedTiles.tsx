import { Fragment, type ReactNode, useEffect, useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { slide } from '#/platform/motion'

interface Props<Tile> {
  data: readonly Tile[]
  columns: number
  /** Height of a line. */
  height: number
  renderTile: (tile: Tile) => ReactNode
  /** Last tile of the second line if there are more; expands the rest. */
  renderMore: (isOpen: boolean, onPress: () => void) => ReactNode
  /** Wraps the expanded lines; `frame` is the height that this adds. */
  renderRest?: (rest: readonly Tile[]) => ReactNode
  frame?: number
}

/** Two lines of tiles; the others can be expanded below. */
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
    const moving = slide(at, { toValue: isOpen ? height : 0, duration: 150, useNativeDriver: false })
    moving.start()
    return () => moving.stop()
  }, [at, isOpen, height])
  return <Animated.View style={{ height: at, overflow: 'hidden' }}>{isOpen && children}</Animated.View>
}

const styles = StyleSheet.create({ tiles: { flexDirection: 'row', flexWrap: 'wrap' } })
