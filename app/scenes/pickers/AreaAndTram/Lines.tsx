import { observer } from 'mobx-react-lite'
import { type ComponentRef, useDeferredValue, useRef, useState } from 'react'
import { ScrollView, StyleSheet, Text } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'
import type { RailwayLine } from '#/data/places/RailwayLineTable'
import { Mark } from '../shared/Mark'
import { ScrollToChosen } from '../shared/ScrollToChosen'
import { UnfoldingGroup } from '../shared/UnfoldingGroup'
import type { AreaAndTramModel } from './AreaAndTramModel'

interface Props {
  model: AreaAndTramModel
}

/** Observer for each line, so that only changed ones render again. */
const Line = observer(({ model, line: { code, name } }: Props & { line: RailwayLine }) => {
  const [state] = useState(() => model.stateOf(code))
  const { isOpen, isWhole, isMarked } = state.get()
  const isSingle = model.mod === 'publistPosition'
  return (
    <UnfoldingGroup
      title={name}
      marked={isMarked}
      isOpen={isOpen}
      onPress={() => model.onLinePress(code)}
      before={
        !isSingle && (
          <Press
            accessibilityRole="checkbox"
            accessibilityLabel={name}
            aria-checked={isWhole}
            onPress={() => model.onSelectLinePress(code)}
            style={styles.check}
          >
            <Mark on={isWhole} />
          </Press>
        )
      }
      round={isSingle}
      choices={() => model.choicesOf(code)}
      onChoose={model.onSelectStationPress}
    />
  )
})

/** Number of lines rendered at once, which fill the tallest phone; the others follow. */
const AT_ONCE = 14

/** Lines of the prefecture with sticky names of their operators. */
export const Lines = observer(({ model }: Props) => {
  const groups = model.groupedLineData
  const count = useDeferredValue(Number.POSITIVE_INFINITY, AT_ONCE)
  const rows = groups.flatMap(({ company, lines }) => [company, ...lines]).slice(0, count)
  const headers = rows.flatMap((row, index) => (typeof row === 'string' ? index : []))
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null)
  const [chosen] = useState(() => model.chosenLines[0])
  return (
    <ScrollView ref={scroll} stickyHeaderIndices={headers}>
      {rows.map(row =>
        typeof row === 'string' ? (
          <Text key={row} accessibilityRole="header" style={styles.company}>
            {row}
          </Text>
        ) : row.code === chosen ? (
          <ScrollToChosen key={row.code} scroll={scroll} isChosen>
            <Line model={model} line={row} />
          </ScrollToChosen>
        ) : (
          <Line key={row.code} model={model} line={row} />
        ),
      )}
    </ScrollView>
  )
})

const styles = StyleSheet.create({
  company: {
    ...Font.font13,
    paddingHorizontal: 20,
    paddingVertical: 6,
    color: Color.textGray,
    backgroundColor: Color.lineDark,
  },
  check: { width: 34, height: 50, justifyContent: 'center' },
})
