import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { CompanyLogo } from '#/components/JobhuntListItems/CompanyRow'
import { Page } from '#/components/Page/Page'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { briefName } from '#/data/companyName'
import { JoinCompanyV2Model } from './JoinCompanyV2Model'

const Fact = ({ icon, text }: { icon: IconName; text: string }) =>
  text ? (
    <View style={styles.fact}>
      <Icon name={icon} size={15} color={Color.textGray} />
      <Text style={styles.factText}>{text}</Text>
    </View>
  ) : null

const Section = ({
  title,
  text,
  more,
}: {
  title: string
  text?: string
  more?: { text: string; press: () => void }
}) =>
  text ? (
    <View style={styles.section}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.text}>
        {text}
        {more && (
          <Text accessibilityRole="button" onPress={more.press} style={styles.more}>
            {more.text}
          </Text>
        )}
      </Text>
    </View>
  ) : null

export const JoinCompanyV2 = screen({
  name: 'JoinCompanyV2',
  page: '加入公司',
  model: JoinCompanyV2Model,
  draw: ({ model }) => {
    const { logo = '', name = '', address, site } = model.companyInfo
    const unfold = { text: model.isUnfolded ? '...收起' : '...展开', press: model.onChangeCompanyDescption }
    return (
      <Page foot={<Button text={i('确认加入')} onPress={model.onPressConfirmJoinButton} style={styles.join} />}>
        <ScrollView contentContainerStyle={styles.body}>
          <View style={styles.head}>
            <CompanyLogo id={logo} size={60} />
            <View style={styles.names}>
              <Text numberOfLines={1} style={styles.name}>
                {briefName(model.companyInfo)}
              </Text>
              <View style={styles.facts}>
                <Fact icon="friends" text={model.sizeDesc} />
                <Fact icon="position" text={model.industryDesc} />
              </View>
            </View>
          </View>
          <Section title={i('公司全称')} text={name} />
          <Section title={i('公司简介')} text={model.descriptionDesc} more={model.isLong ? unfold : undefined} />
          <Section title={i('公司地址')} text={address} />
          <Section title={i('公司官网')} text={site} />
        </ScrollView>
      </Page>
    )
  },
})

const styles = StyleSheet.create({
  body: { padding: 20, gap: 24 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  names: { flex: 1, gap: 6 },
  name: { ...Font.font20, ...Font.fontBold, color: Color.textDark },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  factText: { ...Font.font13, color: Color.textGray },
  section: { gap: 6 },
  title: { ...Font.font16, ...Font.fontBold, color: Color.textDark },
  text: { ...Font.font14, color: Color.text },
  more: { color: Color.primary },
  join: { flex: 1 },
})
