import { useState } from 'react'
import { ScrollView, StyleSheet, Text } from 'react-native'
import { BottomSheet } from '#/components/BottomSheet/BottomSheet'
import { openSheetForResult } from '#/components/BottomSheet/SheetHost'
import { DialogButtons } from '#/components/DialogButtons/DialogButtons'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font, usePageSize } from '#/core/theme'

type Chosen<Key extends string> = { [key in Key | 'notConfirm']?: boolean }

interface Question<Key extends string> {
  title: string
  /** Options in display order. */
  lines: readonly (readonly [key: Key, label: string])[]
  chosen: Chosen<Key>
  /** Translates the texts. */
  translate: (text: string) => string
}

interface LineProps {
  label: string
  on: boolean
  onPress: () => void
  right?: boolean
}

const Line = ({ label, on, onPress, right = false }: LineProps) => (
  <Press accessibilityRole="checkbox" aria-checked={on} style={[styles.line, right && styles.right]} onPress={onPress}>
    <Icon name="success" size={20} color={on ? Color.primary : Color.disabledText} filled={on} />
    <Text style={right ? styles.quiet : styles.label}>{label}</Text>
  </Press>
)

interface Props<Key extends string> extends Question<Key> {
  onAnswer: (chosen?: Chosen<Key>) => void
}

const Switches = <Key extends string>({ title, lines, chosen: before, translate, onAnswer }: Props<Key>) => {
  const { width } = usePageSize()
  const [chosen, setChosen] = useState(before)
  const toggle = (key: Key | 'notConfirm') => () => setChosen({ ...chosen, [key]: !chosen[key] })
  return (
    <BottomSheet
      label={translate(title)}
      onLeave={() => onAnswer()}
      style={[styles.card, { width: Math.min(width - 60, 360) }]}
    >
      <ScrollView contentContainerStyle={styles.content} alwaysBounceVertical={false}>
        <Text style={styles.title}>{translate(title)}</Text>
        {lines.map(([key, label]) => (
          <Line key={key} label={translate(label)} on={!!chosen[key]} onPress={toggle(key)} />
        ))}
        <Line right label={translate('不再提示')} on={!!chosen.notConfirm} onPress={toggle('notConfirm')} />
      </ScrollView>
      <DialogButtons
        actions={[
          { text: translate('取消'), onPress: () => onAnswer() },
          { text: translate('确定'), onPress: () => onAnswer(chosen) },
        ]}
      />
    </BottomSheet>
  )
}

/** Asks which personal data a shared picture may contain; resolves with undefined if cancelled. */
export const askWhatToShow = <Key extends string>(question: Question<Key>) =>
  openSheetForResult<Chosen<Key>>(answer => <Switches {...question} onAnswer={answer} />)

const styles = StyleSheet.create({
  card: { alignSelf: 'center', marginVertical: 'auto', borderRadius: 8, paddingBottom: 0 },
  content: { paddingHorizontal: 20, paddingVertical: 20 },
  title: { ...Font.font16, ...Font.fontBold, color: Color.textDark, textAlign: 'center', marginBottom: 10 },
  line: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  right: { alignSelf: 'flex-end' },
  label: { ...Font.font15, color: Color.textDark, flexShrink: 1 },
  quiet: { ...Font.font13, color: Color.textGray },
})
