import { observer } from 'mobx-react-lite'
import { KeyboardAvoidingView, StyleSheet, Text } from 'react-native'
import { CompanyInBrief } from '#/components/CompanyByName/CompanyInBrief'
import { CompanyNameField } from '#/components/CompanyByName/CompanyNameField'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { ListEmptyIcon } from '#/components/ListEmptyIcon/ListEmptyIcon'
import { PagingList } from '#/components/PagingList/PagingList'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { CRegisterCompanyFilterModel } from './CRegisterCompanyFilterModel'

/** Offers the typed name, unless a listed company has it. */
const TypedName = observer(({ model }: { model: CRegisterCompanyFilterModel }) =>
  model.text && !model.isListed ? (
    <Press onPress={model.onPressBack} style={styles.typed}>
      <Text style={styles.typedText}>
        {i('公司名称：')}
        <Text style={styles.name}>{model.text}</Text>
      </Text>
    </Press>
  ) : null,
)

export const CRegisterCompanyFilter = screen({
  name: 'CRegisterCompanyFilter',
  model: CRegisterCompanyFilterModel,
  draw: ({ model }) => (
    <KeyboardAvoidingView behavior="padding" style={styles.screen}>
      <ScreenHeader title={i('公司全称')} onBack={model.onPressBack} />
      <CompanyNameField model={model} label={i('当前就职公司')} placeholder={i('请输入公司名进行检索')} />
      <PagingList
        model={model.list}
        onEndReachedThreshold={0.06}
        ListHeaderComponent={<TypedName model={model} />}
        ListEmptyComponent={model.text ? null : <ListEmptyIcon customCss={styles.empty} />}
        renderItem={({ item }) => (
          <Press onPress={() => model.onCompanyPress(item)} style={styles.row}>
            <CompanyInBrief company={item} />
          </Press>
        )}
      />
    </KeyboardAvoidingView>
  ),
})

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Color.white },
  row: { marginHorizontal: 20, borderBottomWidth: 1, borderColor: Color.line },
  typed: { paddingHorizontal: 20, paddingVertical: 14, borderBottomWidth: 1, borderColor: Color.line },
  typedText: { ...Font.font15, color: Color.textGray },
  name: { color: Color.primary },
  empty: { alignSelf: 'center', marginTop: 80 },
})
