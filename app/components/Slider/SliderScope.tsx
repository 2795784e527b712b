import { StyleSheet, Text, View } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, Font, fontScale } from '#/core/theme'
import { type ScopeProps, ScopeTrack } from './ScopeTrack'
import { scopeOf } from './scope'

interface Props<Key extends string | number> extends ScopeProps<Key> {
  /** "slide": drag the thumbs; "select": press the blocks. */
  kind?: 'slide' | 'select'
}

const Name = ({ text, isOn }: { text: string; isOn: boolean }) => (
  <Text style={[styles.text, isOn && styles.on]}>{[...text].join('\n')}</Text>
)

/** Range of consecutive steps, each a tall block with a vertical label. */
export const SliderScope = <Key extends string | number>({
  kind = 'slide',
  width = 300,
  height = 140,
  ...scope
}: Props<Key>) => {
  const { data = [], value = [], disabled = false, onChange } = scope
  const cell = width / Math.max(data.length, 1)
  const [first, last] = scopeOf(data, value)
  const isIn = (key: Key, at: number) =>
    kind === 'slide' || !value.length ? at >= first && at <= last : value.includes(key)
  const toggle = (key: Key) => onChange?.(value.includes(key) ? value.filter(one => one !== key) : [key, ...value])
  return (
    <View style={[styles.slider, { width, height }]}>
      <View style={styles.blocks}>
        {data.map(({ key, text }, index) => {
          const isOn = isIn(key, index)
          const ground = !isOn ? Color.lineDark : disabled ? Color.disabledText : Color.primary
          const style = [styles.block, { width: cell - 4, backgroundColor: ground }]
          // Screen readers get the selection from the thumbs.
          return kind === 'slide' ? (
            <View key={key} aria-hidden style={style}>
              <Name text={text} isOn={isOn} />
            </View>
          ) : (
            <Press
              key={key}
              accessibilityLabel={text}
              aria-selected={isOn}
              disabled={disabled}
              onPress={() => toggle(key)}
              style={style}
            >
              <Name text={text} isOn={isOn} />
            </Press>
          )
        })}
      </View>
      <ScopeTrack {...scope} cell={cell} dots isLoose={kind === 'slide'} />
    </View>
  )
}

const styles = StyleSheet.create({
  slider: { alignSelf: 'center', userSelect: 'none' },
  blocks: { flexDirection: 'row' },
  block: {
    height: 104,
    marginHorizontal: 2,
    marginBottom: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
  },
  text: { ...Font.font14, lineHeight: fontScale(15), textAlign: 'center', color: Color.text },
  on: { color: Color.white },
})
