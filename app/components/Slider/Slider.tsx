import { StyleSheet, Text, View } from 'react-native'
import type { SliderEntry } from '#/core/helper/sliders'
import { Color, Font } from '#/core/theme'
import { SliderThumb } from './SliderThumb'

interface Range {
  /** Keys of the selected values; a thumb is only shown if its key is given. */
  start?: string
  end?: string
}

interface Props extends Range {
  /** Label for screen readers. */
  label?: string
  data?: readonly SliderEntry[]
  width?: number
  height?: number
  /** Thickness of the track. */
  line?: number
  /** Size of a thumb's touch area. */
  track?: number
  onValueChange?: (range: Range) => void
  /** Called when a drag begins and ends, to stop the page from scrolling. */
  onMoveStart?: () => void
  onMoveEnd?: () => void
}

/** Labels may overlap their neighbours, most of which are blank. */
const OVERHANG = 6

/** Range slider for a short list, with two thumbs that never meet. A controlled value. */
export const Slider = ({
  label = '',
  data = [],
  start,
  end,
  width = 300,
  height = 70,
  line = 4,
  track = 50,
  onValueChange,
  onMoveStart,
  onMoveEnd,
}: Props) => {
  const cell = width / Math.max(data.length, 1)
  const centre = (at: number) => (at + 0.5) * cell
  const left = Math.max(
    data.findIndex(({ key }) => key === start),
    0,
  )
  const found = data.findIndex(({ key }) => key === end)
  const right = found > 0 ? found : data.length - 1

  /** A thumb moves when the finger has passed a whole step. */
  const pulled = (at: number, from: number, distance: number, least: number, most: number) => {
    const ahead = distance / cell - (at - from)
    return Math.min(most, Math.max(least, Math.abs(ahead) > 1 ? at + Math.trunc(ahead) : at))
  }
  const move = (first: number, last: number) => {
    if (first === left && last === right) return
    onValueChange?.({
      ...(start !== undefined && { start: data[first]?.key }),
      ...(end !== undefined && { end: data[last]?.key }),
    })
  }
  const thumb = {
    cell,
    size: track,
    onStart: onMoveStart,
    onEnd: onMoveEnd,
    texts: data.map(({ value }) => String(value)),
  }
  return (
    <View style={[styles.slider, { width, height }]}>
      <View style={[styles.line, { height: line, top: (track - line) / 2, width }]}>
        <View style={[styles.chosen, { height: line, left: centre(left), width: centre(right) - centre(left) }]} />
      </View>
      <View style={styles.labels}>
        {data.map(({ key, value, display }) => (
          <Text key={key} style={[styles.label, { width: cell + 2 * OVERHANG }, cell < 26 && Font.font11]}>
            {display ? '' : value}
          </Text>
        ))}
      </View>
      {start !== undefined && (
        <SliderThumb
          {...thumb}
          at={left}
          label={`${label} 下限`}
          onStep={by => move(Math.min(right - 1, Math.max(0, left + by)), right)}
          onDrag={(distance, from) => move(pulled(left, from, distance, 0, right - 1), right)}
        >
          <View style={styles.thumb} />
        </SliderThumb>
      )}
      {end !== undefined && (
        <SliderThumb
          {...thumb}
          at={right}
          label={`${label} 上限`}
          onStep={by => move(left, Math.min(data.length - 1, Math.max(left + 1, right + by)))}
          onDrag={(distance, from) => move(left, pulled(right, from, distance, left + 1, data.length - 1))}
        >
          <View style={styles.thumb} />
        </SliderThumb>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  slider: { alignSelf: 'center', userSelect: 'none' },
  line: { position: 'absolute', borderRadius: 2, backgroundColor: Color.line },
  chosen: { position: 'absolute', backgroundColor: Color.primary },
  labels: { position: 'absolute', top: 50, flexDirection: 'row' },
  label: { ...Font.font13, marginHorizontal: -OVERHANG, textAlign: 'center', color: Color.textGray },
  thumb: {
    width: 26,
    height: 26,
    borderRadius: 13,
    backgroundColor: Color.white,
    boxShadow: '0 1px 6px rgba(0, 0, 0, 0.25)',
  },
})
