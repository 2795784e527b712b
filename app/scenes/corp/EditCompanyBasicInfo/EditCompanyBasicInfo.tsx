import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { PhotoUploadOverlay } from '#/components/ChoosePhoto/PhotoUploadOverlay'
import { FormRow } from '#/components/FormRow/FormRow'
import { Icon } from '#/components/Icon/Icon'
import { NoticeStrip } from '#/components/NoticeStrip/NoticeStrip'
import { i, toast } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { CodeDictionary } from '#/data/CodeDictionary'
import { IndustryTable } from '#/data/IndustryTable'
import { CompanyPage } from '../shared/CompanyPage'
import { EditCompanyBasicInfoModel } from './EditCompanyBasicInfoModel'

export const EditCompanyBasicInfo = screen({
  name: 'EditCompanyBasicInfo',
  model: EditCompanyBasicInfoModel,
  draw: ({ model }) => (
    <CompanyPage title={i('编辑基本信息')} model={model}>
      {({ logo, name = '', shortName, industry, size }) => (
        <ScrollView>
          <NoticeStrip>{i('基本信息为必填项，请完整填写。')}</NoticeStrip>
          <FormRow label={i('企业Logo')} onPress={model.onLogoPress}>
            {logo || model.logo.photo ? (
              <View>
                <CacheImage id={logo} color={Color.primary} style={styles.logo} />
                <PhotoUploadOverlay photo={model.logo.shown} size={40} />
              </View>
            ) : (
              <Text style={styles.empty}>{i('未添加')}</Text>
            )}
          </FormRow>
          <FormRow
            label={i('公司全称')}
            onPress={() =>
              toast.confirm(i('公司全称'), `${name}\n${i('如需修改公司全称，请联系售后客服')}`, [i('确定')])
            }
          >
            <View style={styles.locked}>
              <Text numberOfLines={1} style={styles.name}>
                {name}
              </Text>
              <Icon name="lock" size={14} color={Color.textGray} />
            </View>
          </FormRow>
          <FormRow label={i('公司简称')} value={shortName} placeholder={i('未填写')} onPress={model.onShortNamePress} />
          <FormRow
            label={i('公司行业')}
            value={i(IndustryTable.text(industry))}
            placeholder={i('未填写')}
            onPress={model.onIndustryPress}
          />
          <FormRow
            label={i('人员规模')}
            value={i(CodeDictionary['4001'].text(size))}
            placeholder={i('未填写')}
            onPress={model.onSizePress}
          />
        </ScrollView>
      )}
    </CompanyPage>
  ),
})

const styles = StyleSheet.create({
  logo: { width: 40, height: 40, borderRadius: 20 },
  empty: { ...Font.font15, color: Color.textGray },
  locked: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 6 },
  name: { ...Font.font15, flexShrink: 1, color: Color.textDark },
})
