import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { BottomBar } from '#/components/DetailFrame/BottomBar'
import { Icon } from '#/components/Icon/Icon'
import { KindTabs } from '#/components/KindTabs/KindTabs'
import { Press } from '#/components/Press/Press'
import { SearchBar } from '#/components/SearchField/SearchBar'
import { Color, Font } from '#/core/theme'

interface Search {
  /** Search by conditions, or by an own position. */
  kind: 'filter' | 'position'
  searchContent: string
  onSearch: () => void
}

interface Props {
  model: Search
  placeholder: string
  filterText: string
  positionText: string
  searchText: string
  /** True if no searches are left. */
  disabled?: boolean
  children: ReactNode
}

/** Layout of a page with search conditions. */
export const SearchFrame = observer(
  ({ model, placeholder, filterText, positionText, searchText, disabled, children }: Props) => (
    <View style={styles.page}>
      <SearchBar
        value={model.searchContent}
        placeholder={placeholder}
        onChangeText={text => (model.searchContent = text)}
        onSearch={model.onSearch}
      />
      <View style={styles.tabs}>
        <KindTabs
          data={[
            { key: 'filter', value: filterText },
            { key: 'position', value: positionText },
          ]}
          active={model.kind}
          onPress={kind => (model.kind = kind)}
        />
      </View>
      <View style={styles.body}>{children}</View>
      <BottomBar>
        <Button text={searchText} disabled={disabled} onPress={model.onSearch} style={styles.search} />
      </BottomBar>
    </View>
  ),
)

interface ChoiceProps {
  name: string
  children: ReactNode
  isChosen: boolean
  onPress: () => void
}

/** Selection among the recruiter's own positions. */
export const OwnChoice = ({ name, children, isChosen, onPress }: ChoiceProps) => (
  <Press accessibilityRole="radio" aria-checked={isChosen} onPress={onPress} style={styles.choice}>
    <View style={styles.words}>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      {children}
    </View>
    <Icon name="radio" filled={isChosen} size={21} color={isChosen ? Color.primary : Color.textGray} />
  </Press>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  tabs: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, borderColor: Color.line },
  body: { flex: 1 },
  search: { flex: 1 },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  words: { flex: 1, gap: 2 },
  name: { ...Font.font15, color: Color.textDark },
})
