import { isEqual } from 'es-toolkit/predicate/isEqual'
import { useRef, useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { openSheetForResult } from '#/components/BottomSheet/SheetHost'
import { Icon } from '#/components/Icon/Icon'
import { wheelsAtRest } from '#/components/Picker/turning'
import { type WheelLook, Wheels } from '#/components/Picker/Wheels'
import { type Chosen, keepValidChoices, turn, type WheelRules } from '#/components/Picker/wheelRules'
import { Press } from '#/components/Press/Press'
import { QuestionSheet } from '#/components/QuestionSheet/QuestionSheet'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { ChoiceButtons } from './ChoiceButtons'

interface Question<C extends Chosen> extends WheelRules<C>, WheelLook {
  title: string
  /** Initial selection of each wheel. */
  chosen: C
  /** "button" shows the first column as buttons. */
  kind?: 'picker' | 'button'
  /** Texts above the wheels. */
  subTitle?: { left: string; body?: string; right?: string }
  /** Adds the checkbox 延長可能 below the wheels, stored in `chosen` under this name and subject to `turned`. */
  footer?: keyof C & string
  /** Chinese style: icons in the header, and changes are discarded without a question. */
  showChinese?: boolean
  /** Overrides whether it asks before discarding changes. */
  validateDate?: boolean
}

interface Props<C extends Chosen> extends Question<C> {
  onAnswer: (chosen?: C) => void
}

const Asked = <C extends Chosen>({ onAnswer, chosen: given, ...question }: Props<C>) => {
  const { title, kind, subTitle, footer, columns, turned, ...others } = question
  const { showChinese = false, validateDate = !showChinese, ...look } = others
  const rules = { columns, turned }
  const [first] = useState(() => keepValidChoices(rules, given))
  const [chosen, setChosen] = useState(first)
  const newest = useRef(first)
  const take = (turned: C) => {
    newest.current = turned
    setChosen(turned)
  }
  const confirm = async () => {
    await wheelsAtRest()
    onAnswer(newest.current)
  }
  const change = (id: keyof C, key: unknown) => take(turn(rules, chosen, id, key as C[keyof C]))
  const [choices] = kind === 'button' ? columns(chosen) : []
  return (
    <QuestionSheet
      title={title}
      language={showChinese ? 'chinese' : 'japanese'}
      isChanged={validateDate && !isEqual(chosen, first)}
      onCancel={() => onAnswer()}
      onConfirm={confirm}
    >
      {subTitle && (
        <View style={styles.heads}>
          {[subTitle.left, subTitle.body, subTitle.right].map(
            (text, index) =>
              text && (
                <Text key={text} style={[styles.head, index !== 1 && styles.side]}>
                  {text}
                </Text>
              ),
          )}
        </View>
      )}
      {choices ? (
        <ChoiceButtons data={choices.items} chosen={chosen[choices.id]} onChange={key => change(choices.id, key)} />
      ) : (
        <Wheels {...look} rules={rules} chosen={chosen} onChange={take} />
      )}
      {footer && (
        <Press
          accessibilityRole="checkbox"
          aria-checked={chosen[footer] === true}
          onPress={() => change(footer, !chosen[footer])}
          style={styles.footer}
        >
          <Icon name="checkbox" filled={chosen[footer] === true} size={20} color={Color.primary} />
          <Text style={styles.head}>{i('延長可能')}</Text>
        </Press>
      )}
    </QuestionSheet>
  )
}

/** Sheet with wheels: `await PickerModal.ask({…})` resolves with the selection, undefined if cancelled. */
export const PickerModal = {
  ask: <C extends Chosen>(question: Question<C>) =>
    openSheetForResult<C>(answer => <Asked {...question} onAnswer={answer} />),
}

const styles = StyleSheet.create({
  heads: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: Color.lineLight,
  },
  head: { ...Font.font14, color: Color.textLight },
  side: { flex: 1, textAlign: 'center' },
  footer: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 6,
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderColor: Color.lineLight,
  },
})
