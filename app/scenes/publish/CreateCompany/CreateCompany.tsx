import { StyleSheet, Text, View } from 'react-native'
import { FormPage } from '#/components/FormPage/FormPage'
import { FormRow } from '#/components/FormRow/FormRow'
import { InputRow } from '#/components/FormRow/InputRow'
import { NoticeStrip } from '#/components/NoticeStrip/NoticeStrip'
import { PhotoGrid } from '#/components/PhotoGrid/PhotoGrid'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { CompanyLogo } from '../shared/CompanyLogo'
import { CreateCompanyModel } from './CreateCompanyModel'

export const CreateCompany = screen({
  name: 'CreateCompany',
  page: '新建公司',
  model: CreateCompanyModel,
  draw: ({ model }) => (
    <FormPage title={i('新建公司')} done={i('确定')} onDone={model.onNextPress}>
      <NoticeStrip>
        {i(
          '上传企业logo，完成企业认证，可获得企业成员管理权限以及企业认证特殊标识，有利于提高求职者点击量和简历收取量',
        )}
      </NoticeStrip>
      <CompanyLogo id={model.logo} chosen={model.ownLogo} onPress={model.onLogoPress} />
      <InputRow
        label={i('公司全称')}
        placeholder={i('请输入公司名称')}
        value={model.name}
        onChangeText={model.onNameChange}
      />
      <FormRow
        label={i('公司简称')}
        value={model.shortName}
        placeholder={i('请填写公司简称')}
        onPress={model.onAbbreviationPress}
      />
      <FormRow
        label={i('公司行业')}
        value={model.industryName}
        placeholder={i('请选择公司行业')}
        onPress={model.onIndustryPress}
      />
      <FormRow label={i('人员规模')} value={model.size} placeholder={i('请填写人员规模')} onPress={model.onSizePress} />
      <FormRow label={i('企业认证')} onPress={model.goAdvantage} />
      <View style={styles.photos}>
        <Text style={styles.reminder}>{i('请上传登記簿謄本（营业执照）')}</Text>
        <PhotoGrid photos={model.certification} add="last" />
      </View>
    </FormPage>
  ),
})

const styles = StyleSheet.create({
  photos: { paddingHorizontal: 14, paddingTop: 12, gap: 8 },
  reminder: { ...Font.font13, paddingHorizontal: 6, color: Color.textGray },
})
