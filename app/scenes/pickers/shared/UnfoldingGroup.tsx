import { observer } from 'mobx-react-lite'
import { memo, type ReactNode, useDeferredValue } from 'react'
import { Animated, StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font, Styles } from '#/core/theme'
import { Mark } from './Mark'
import { usePresence } from './usePresence'

interface Choice {
  key: string
  text: string
  on: boolean
}

interface ChoiceProps {
  /** Round check mark, for a single choice. */
  round?: boolean
  onChoose: (key: string) => void
}
interface Props extends ChoiceProps {
  title: string
  /** True if the group contains a selection. */
  marked: boolean
  isOpen: boolean
  onPress: () => void
  /** Content before the title. */
  before?: ReactNode
  /** Only called while the group is open. */
  choices: () => readonly Choice[]
}

const HEIGHT = 40
/** Number of options that fit on a screen. */
const AT_ONCE = 14

const Row = memo(({ id, text, on, round = false, onChoose }: Omit<Choice, 'key'> & ChoiceProps & { id: string }) => (
  <Press
    accessibilityRole={round ? 'radio' : 'checkbox'}
    aria-checked={on}
    onPress={() => onChoose(id)}
    style={styles.choice}
  >
    <Mark on={on} round={round} />
    <Text numberOfLines={1} style={styles.text}>
      {text}
    </Text>
  </Press>
))

/** Renders the first options at once, the others during the animation. */
const Choices = observer(
  ({ part, choices, ...row }: Pick<Props, 'choices'> & ChoiceProps & { part: Animated.Value }) => {
    const all = choices()
    const shown = useDeferredValue(all.length, AT_ONCE)
    const height = part.interpolate({ inputRange: [0, 1], outputRange: [0, all.length * HEIGHT] })
    return (
      <Animated.View style={[styles.choices, { height }]}>
        {all.slice(0, shown).map(({ key, text, on }) => (
          <Row key={key} id={key} text={text} on={on} {...row} />
        ))}
      </Animated.View>
    )
  },
)

/** An expandable group of options. */
export const UnfoldingGroup = ({ title, marked, isOpen, onPress, before, ...choices }: Props) => {
  const [part, isThere] = usePresence(isOpen, 150, false)
  return (
    <View>
      <View style={styles.line}>
        {before}
        <Press aria-expanded={isOpen} onPress={onPress} style={styles.title}>
          <Text numberOfLines={1} style={[styles.name, marked && styles.marked]}>
            {title}
          </Text>
          <Icon name={isOpen ? 'up' : 'down'} size={18} color={Color.textGray} />
        </Press>
      </View>
      {isThere && <Choices part={part} {...choices} />}
    </View>
  )
}

const styles = StyleSheet.create({
  line: { ...Styles.line, flexDirection: 'row', alignItems: 'center', marginHorizontal: 20 },
  title: { flex: 1, minHeight: 50, flexDirection: 'row', alignItems: 'center' },
  name: { ...Font.font15, flex: 1, color: Color.textDark },
  marked: { color: Color.primary },
  choices: { overflow: 'hidden', backgroundColor: Color.CRegister.greyLight2 },
  choice: { height: HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 30 },
  text: { ...Font.font14, flex: 1, color: Color.text },
})
