import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useState } from 'react'
import { Animated, ScrollView, StyleSheet, Text, View } from 'react-native'
import { DialogButtons } from '#/components/DialogButtons/DialogButtons'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { focusTrapProps } from '#/platform/focusOrder'
import { Pressable } from '#/platform/pressable'
import type { CardPicker } from './CardPicker'

interface Props<Row extends { _id: string }> {
  model: CardPicker<Row, never>
  title: string
  draw: (row: Row) => ReactNode
}

const Panel = ({ title, onLeave, children }: { title: string; onLeave: () => void; children: ReactNode }) => {
  const [opacity] = useState(() => new Animated.Value(0))
  useEffect(() => Animated.timing(opacity, { toValue: 1, duration: 160, useNativeDriver: true }).start(), [opacity])
  return (
    <Animated.View {...focusTrapProps} aria-label={title} style={[styles.mask, { opacity }]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={i('关闭')}
        tabIndex={-1}
        onPress={onLeave}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.panel} testID="confirm">
        {children}
      </View>
    </Animated.View>
  )
}

/** Confirmation with a preview of the card. Part of the screen, so that error messages appear above it. */
export const CardConfirm = observer(<Row extends { _id: string }>({ model, title, draw }: Props<Row>) => {
  const { isShowConfirm, confirmCard } = model
  if (!isShowConfirm || !confirmCard) return null
  return (
    <Panel title={title} onLeave={model.onCancel}>
      <ScrollView contentContainerStyle={styles.content} alwaysBounceVertical={false}>
        <Text style={styles.title}>{title}</Text>
        {draw(confirmCard)}
      </ScrollView>
      <DialogButtons
        actions={[
          { text: i('キャンセル'), onPress: model.onCancel },
          { text: i('確定'), onPress: () => void model.onSurePress(confirmCard) },
        ]}
      />
    </Panel>
  )
})

const styles = StyleSheet.create({
  mask: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: Color.mask,
  },
  panel: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '90%',
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: Color.white,
  },
  content: { padding: 20, gap: 14 },
  title: { ...Font.font17, ...Font.fontBold, color: Color.textDark, textAlign: 'center' },
})
