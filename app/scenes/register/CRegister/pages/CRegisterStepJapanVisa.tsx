import { observable, observableRef } from 'mobx'
import { StyleSheet, View } from 'react-native'
import { CheckBoxView } from '#/components/CheckBoxView/CheckBoxView'
import { DatePicker } from '#/components/DatePicker/DatePicker'
import type { PickedDate } from '#/components/DatePicker/dateWheels'
import { Picker } from '#/components/Picker/Picker'
import { helper, i } from '#/core/ServiceHub'
import type { Entry } from '#/core/storage/records/UserRegisterData'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { CRegisterTitleSpec } from '../widgets/CRegisterTitleSpec'
import { type StepProps, wizardPage } from '../wizardPage'

const { passportTypeData: visas, japanesePassPortType: japanese } = BasicInfoOptions

class JapanVisaForm {
  @observable accessor yearsInJapan: string | number
  @observable accessor notInJp: boolean
  @observable accessor isJapanese: boolean
  @observable accessor arrival: string
  @observableRef accessor visa: Entry | undefined
  readonly minYear = new Date().getFullYear() - 70
  readonly valid = true

  constructor({ userData }: StepProps) {
    const { comeToJapanDate, notInJp = false, yearsInJapan, passportType } = userData
    this.arrival = comeToJapanDate || `${new Date().getFullYear() - 1}-1-1`
    this.notInJp = notInJp
    this.yearsInJapan = yearsInJapan ?? (notInJp ? '0' : helper.atJpYear(this.arrival))
    this.isJapanese = passportType?.key === japanese.key
    this.visa = visas.find(({ key }) => key === passportType?.key) ?? visas[1]
  }

  get answers() {
    const { notInJp, arrival, yearsInJapan, isJapanese, visa } = this
    return {
      notInJp,
      comeToJapanDate: notInJp ? '' : arrival,
      yearsInJapan,
      passportType: isJapanese ? japanese : visa,
    }
  }

  onDateValueChange = ({ year, month }: PickedDate) => {
    this.arrival = `${year}-${month}-1`
    this.yearsInJapan = helper.atJpYear(this.arrival)
  }
  onChangeAtJapanCheck = () => {
    this.notInJp = !this.notInJp
    this.yearsInJapan = this.notInJp ? '0' : helper.atJpYear(this.arrival)
  }
  onChangeJapanNationalCheck = () => {
    this.isJapanese = !this.isJapanese
  }
  onChangeVisa = (visa: Entry) => {
    this.visa = visa
  }
}

export const CRegisterStepJapanVisa = wizardPage({
  form: JapanVisaForm,
  mustBeSeen: 'lastField',
  draw: ({ form, wheel }) => (
    <>
      <View style={styles.line}>
        <CRegisterTitle type="first" content="来日年份" />
        <CRegisterTitleSpec
          preContent="已来日"
          specContent={String(form.yearsInJapan)}
          sufContent={Number(form.yearsInJapan) >= 10 ? '年以上' : '年'}
        />
      </View>
      <DatePicker
        {...wheel}
        minYear={form.minYear}
        defaultValue={form.arrival}
        scrollEnable={!form.notInJp}
        onValueChange={form.onDateValueChange}
      />
      <CheckBoxView preText="尚未赴日" checked={form.notInJp} onPress={form.onChangeAtJapanCheck} />
      <CRegisterTitle type="first" content="签证类型" />
      <Picker
        {...wheel}
        label={i('签证类型')}
        data={visas}
        selectedValue={form.visa?.key}
        scrollEnable={!form.isJapanese}
        onValueChange={form.onChangeVisa}
      />
      <CheckBoxView preText="日本国籍" checked={form.isJapanese} onPress={form.onChangeJapanNationalCheck} />
    </>
  ),
})

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
})
