import { StyleSheet, View } from 'react-native'
import { FormPage } from '#/components/FormPage/FormPage'
import { TextBox } from '#/components/TextEditor/TextBox'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { WorkPlaceModel } from './WorkPlaceModel'

const LONGEST = 70

export const WorkPlace = screen({
  name: 'WorkPlace',
  page: '工作地点',
  model: WorkPlaceModel,
  draw: ({ model }) => (
    <FormPage title={i('工作地点')} done={i('确定')} onDone={model.onSavePress}>
      <View style={styles.body}>
        <TextBox
          value={model.address}
          onChangeText={model.onAddressChangeText}
          placeholder={i('都道府县')}
          maxLength={LONGEST}
          lines={2}
          autoFocus
        />
        <TextBox
          value={model.number}
          onChangeText={model.onNumberChangeText}
          placeholder={i('市区町村')}
          maxLength={LONGEST}
          lines={2}
        />
      </View>
    </FormPage>
  ),
})

const styles = StyleSheet.create({ body: { padding: 20, gap: 16 } })
