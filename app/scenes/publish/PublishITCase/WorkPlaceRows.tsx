import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { CheckBoxView } from '#/components/CheckBoxView/CheckBoxView'
import { FormRow } from '#/components/FormRow/FormRow'
import { RowInput } from '#/components/FormRow/RowInput'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { PublishITCaseModel } from './PublishITCaseModel'

const ways = [
  { text: '駅選択', isWritten: false },
  { text: '場所指定', isWritten: true },
]

/** Work place: a station or an address, and the option of remote work. */
export const WorkPlaceRows = observer(({ model }: { model: PublishITCaseModel }) => {
  const { data, addressAssign } = model
  return (
    <>
      <FormRow need="required" label={i('【作業場所】')}>
        <View accessibilityRole="tablist" style={styles.tabs}>
          {ways.map(({ text, isWritten }) => {
            const isActive = addressAssign === isWritten
            return (
              <Press
                key={text}
                accessibilityRole="tab"
                aria-selected={isActive}
                onPress={() => model.onAddressAssignPress(isWritten)}
                style={[styles.tab, isActive && styles.active]}
              >
                <Text style={[styles.tabText, isActive && styles.activeText]}>{i(text)}</Text>
              </Press>
            )
          })}
        </View>
        <CheckBoxView isLarge preText="在宅" checked={data.workPlace} onPress={model.onWorkPlacePress} />
      </FormRow>
      {addressAssign ? (
        <FormRow label="">
          <RowInput
            label={i('作業場所')}
            value={data.address.address}
            maxLength={30}
            placeholder={i('作業場所を入力してください')}
            onChangeText={model.onAddressChange}
          />
        </FormRow>
      ) : (
        <FormRow label={i('駅')} value={model.stationName} onPress={model.onToWorkPlacePress} />
      )}
    </>
  )
})

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', marginRight: 12 },
  tab: {
    minHeight: 34,
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: Color.line,
    backgroundColor: Color.white,
  },
  active: { borderColor: Color.primary, backgroundColor: Color.primaryLight },
  tabText: { ...Font.font13, color: Color.textGray },
  activeText: { color: Color.primary },
})
