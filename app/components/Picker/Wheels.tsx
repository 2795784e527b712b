import { Fragment, useRef } from 'react'
import { StyleSheet, type TextStyle, View } from 'react-native'
import { Styles, usePageSize } from '#/core/theme'
import { Picker } from './Picker'
import { type Chosen, turn, type WheelRules } from './wheelRules'

export interface WheelLook {
  itemHeight?: number
  itemNum?: number
  textCss?: TextStyle
  scrollEnable?: boolean
  onTouchStart?: () => void
  onTouchEnd?: () => void
}

interface Props<C extends Chosen> extends WheelLook {
  rules: WheelRules<C>
  chosen: C
  onChange: (chosen: C) => void
}

/** Height of a window in landscape, where title and buttons of the wheels must stay visible. */
const LOW = 400

/** Several wheels side by side. */
export const Wheels = <C extends Chosen>({ rules, chosen, onChange, ...look }: Props<C>) => {
  const { height } = usePageSize()
  // Two wheels may stop before either has rendered again.
  const newest = useRef(chosen)
  newest.current = chosen
  const change = (id: keyof C & string, key: C[keyof C]) => {
    newest.current = turn(rules, newest.current, id, key)
    onChange(newest.current)
  }
  return (
    <View style={styles.row}>
      {rules.columns(chosen).map(({ id, items, ...column }, index) => {
        const key = chosen[id]
        return (
          <Fragment key={id}>
            {index > 0 && <View style={Styles.lineVertical} />}
            <Picker
              itemNum={height < LOW ? 3 : undefined}
              {...look}
              {...column}
              data={items}
              selfControlProps
              selectedValue={typeof key === 'boolean' ? undefined : key}
              onValueChange={entry => change(id, entry.key as C[typeof id])}
            />
          </Fragment>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } })
