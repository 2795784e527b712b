import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Animated, StyleSheet } from 'react-native'
import { SelectBox } from '#/components/Select/Select'
import { i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'
import { focusTrapProps } from '#/platform/focusOrder'
import { Pressable } from '#/platform/pressable'
import { PublishStatusFilter, type StatusChoice } from './publishStatus'
import type { StatusFilter } from './StatusFilter'

interface Props {
  filter: StatusFilter
  /** Side of its button in the bar above. */
  side?: 'left' | 'right'
  /** Order of the options. */
  order?: readonly StatusChoice['key'][]
}

const usual = PublishStatusFilter.map(({ key }) => key)
const choiceOf = (key: StatusChoice['key']) =>
  PublishStatusFilter.find(choice => choice.key === key) ?? PublishStatusFilter[0]

const Choices = ({ filter, side = 'left', order = usual }: Props) => {
  const [opacity] = useState(() => new Animated.Value(0))
  useEffect(() => Animated.timing(opacity, { toValue: 1, duration: 160, useNativeDriver: true }).start(), [opacity])
  const isLeft = side === 'left'
  return (
    <Animated.View {...focusTrapProps} aria-label={i('筛选')} style={[StyleSheet.absoluteFill, { opacity }]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={i('关闭')}
        tabIndex={-1}
        onPress={filter.onHideFilterMaskPress}
        style={[StyleSheet.absoluteFill, styles.mask]}
      />
      <Animated.View style={[styles.box, isLeft ? styles.left : styles.right]}>
        <SelectBox
          data={order.map(choiceOf).map(choice => ({ ...choice, value: i(choice.value) }))}
          selected={filter.choice.key}
          changeItem={({ key }) => filter.onChangeSearchPress(choiceOf(key))}
          backgroundColor={Color.white}
          borderBottomColor={Color.white}
          hideTangle={!isLeft}
          rowStyle={isLeft ? undefined : styles.row}
        />
      </Animated.View>
    </Animated.View>
  )
}

/** Dropdown with the statuses, above the list that they filter. */
export const StatusDropDown = observer((props: Props) => (props.filter.isPress ? <Choices {...props} /> : null))

const styles = StyleSheet.create({
  mask: { backgroundColor: Color.mask },
  box: { position: 'absolute', top: 5 },
  left: { left: 10, width: 200 },
  right: { right: 10, width: 130 },
  row: { height: 44 },
})
