import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { MenuRows } from '#/components/MenuRows/MenuRows'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { ProfileStatus } from '#/components/ProfileWidgets/ProfileWidgets'
import { ServiceBar } from '#/components/ProfileWidgets/ServiceBar'
import { CONST, i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { legalPages } from '#/core/tool'
import { ResumeCenter } from '../ResumeCenter/ResumeCenter'
import { PersonProfileModel } from './PersonProfileModel'

const Card = observer(({ model }: { model: PersonProfileModel }) => {
  const { basicInfo, resume, kind, userInfoTagList } = model
  const isMember = kind === 'member'
  return (
    <Press onPress={model.onBasicPress} style={styles.card}>
      <Portrait id={isMember ? basicInfo.avatar : CONST.AVATAR_NO_LOGIN} size={64} />
      <View style={styles.words}>
        <View style={styles.line}>
          <Text numberOfLines={2} style={styles.name}>
            {isMember ? basicInfo.name : '登录/注册'}
          </Text>
          {isMember && <ProfileStatus status={resume.reviewResume?.status} />}
        </View>
        <Text style={styles.tags}>{isMember ? userInfoTagList.join(' | ') : '登录App,解锁更多职位'}</Text>
      </View>
      <Icon name="right" size={20} color={Color.textGray} />
    </Press>
  )
})

const GuestRows = observer(({ model }: { model: PersonProfileModel }) => (
  <MenuRows
    blocks={[
      [
        { text: i('营业执照'), icon: 'certificate', onPress: () => legalPages.show('business_license') },
        { text: i('人力资源服务许可证'), icon: 'award', onPress: () => legalPages.show('hr_license') },
        { ...model.versionRow, icon: 'download' },
      ],
    ]}
  />
))

export const PersonProfile = screen({
  name: 'PersonProfile',
  page: 'C端个人',
  model: PersonProfileModel,
  draw: ({ model }) => (
    <View style={styles.page}>
      <ServiceBar />
      <ScrollView>
        {model.kind !== 'nameless' && <Card model={model} />}
        {model.kind === 'guest' && <GuestRows model={model} />}
        {model.kind === 'member' ? (
          <ResumeCenter />
        ) : (
          <MenuRows blocks={[[{ text: i('切换为招聘者'), icon: 'switch', onPress: model.onRecruitPress }]]} />
        )}
      </ScrollView>
    </View>
  ),
})

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.lineDark },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 20,
    paddingBottom: 24,
    backgroundColor: Color.primaryLight,
  },
  words: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...Font.font20, ...Font.fontBold, flexShrink: 1, color: Color.textDark },
  tags: { ...Font.font13, color: Color.textLight },
})
