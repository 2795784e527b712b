import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { Page } from '#/components/Page/Page'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { CompanyLogo } from '../shared/CompanyLogo'
import { CreateCompanyDownModel } from './CreateCompanyDownModel'

/** Preview of a new company before it is created. */
export const CreateCompanyDown = screen({
  name: 'CreateCompanyDown',
  page: '确认新建公司',
  model: CreateCompanyDownModel,
  draw: ({ model }) => {
    const { shortName, name, industryName, sizeName } = model.company
    return (
      <Page
        title={i('新建公司')}
        foot={<Button text={i('确认新建')} onPress={model.onSavePress} style={styles.create} />}
      >
        <ScrollView contentContainerStyle={styles.body}>
          <CompanyLogo id={model.logo} chosen={model.ownLogo} onPress={model.onLogoPress} />
          <Text style={styles.short}>{shortName}</Text>
          <Text style={styles.name}>{name}</Text>
          <View style={styles.tags}>
            {[industryName, sizeName].map(
              text =>
                text && (
                  <Text key={text} style={styles.tag}>
                    {text}
                  </Text>
                ),
            )}
          </View>
        </ScrollView>
      </Page>
    )
  },
})

const styles = StyleSheet.create({
  create: { flex: 1 },
  body: { alignItems: 'center', padding: 20, gap: 6 },
  short: { ...Font.font18, ...Font.fontBold, color: Color.textDark },
  name: { ...Font.font14, color: Color.textGray },
  tags: { flexDirection: 'row', gap: 8, marginTop: 6 },
  tag: {
    ...Font.font12,
    paddingHorizontal: 8,
    paddingVertical: 2,
    color: Color.textLight,
    backgroundColor: Color.lineDark,
  },
})
