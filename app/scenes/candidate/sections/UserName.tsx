import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { Portrait } from '#/components/Portrait/Portrait'
import { WorksTag } from '#/components/WorksTag/WorksTag'
import { Color, Font } from '#/core/theme'

interface Words {
  /** File id of the picture. */
  avatar?: string
  name?: string
  sex?: string
  /** Job-hunting status. */
  statusDesc?: string
  birthDesc?: string
  firstJobDesc?: string
  highDegreeDesc?: string
  japaneseDesc?: string
  englishDesc?: string
  yearsInJapanDesc?: string
  visaTypeDesc?: string
  phoneNumber?: string
  /** True if they were active recently. */
  isActive?: boolean
}

const Fact = ({ icon, text }: { icon: IconName; text?: string }) =>
  text ? (
    <View style={styles.fact}>
      <Icon name={icon} size={15} color={Color.textGray} />
      <Text style={styles.text}>{text}</Text>
    </View>
  ) : null

const Facts = ({ birthDesc, firstJobDesc, highDegreeDesc }: Words) => (
  <View style={styles.facts}>
    <Fact icon="calendar" text={birthDesc} />
    <Fact icon="position" text={firstJobDesc} />
    <Fact icon="education" text={highDegreeDesc} />
  </View>
)

const Tags = ({ japaneseDesc = '', englishDesc = '', yearsInJapanDesc = '', visaTypeDesc = '' }: Words) => (
  <WorksTag data={[japaneseDesc, englishDesc, yearsInJapanDesc, visaTypeDesc]} />
)

const Phone = ({ phoneNumber }: Words) => (
  <View style={styles.phone}>
    <Icon name="phone" size={14} color={Color.primary} />
    <Text style={styles.text} selectable>
      {phoneNumber}
    </Text>
  </View>
)

const Name = ({ name, isActive }: Words) => (
  <>
    <Text style={styles.name} numberOfLines={1}>
      {name}
    </Text>
    {isActive && <Text style={styles.active}>刚刚活跃</Text>}
  </>
)

const looking = '离职-随时就职'

/** Head of a seeker's page: name, picture and basic facts. */
export const UserName = ({
  statusDesc = looking,
  isShowPhoneNumber = false,
  ...words
}: Words & { isShowPhoneNumber?: boolean }) => (
  <View style={styles.section}>
    <View style={styles.top}>
      <Portrait id={words.avatar} sex={words.sex} size={50} />
      <View style={styles.who}>
        <View style={styles.line}>
          <Name {...words} />
          {!isShowPhoneNumber && <Text style={styles.status}>{statusDesc}</Text>}
        </View>
        <Facts {...words} />
      </View>
    </View>
    <Tags {...words} />
    {isShowPhoneNumber && (
      <View style={styles.line}>
        <Phone {...words} />
        <Text style={styles.status}>{statusDesc}</Text>
      </View>
    )}
  </View>
)

/** Head of a seeker's page with phone and mail address, for recruiters who have received the resume. */
export const UserNameV2 = ({ statusDesc = looking, email, ...words }: Words & { email?: string }) => (
  <View style={styles.section}>
    <View style={styles.top}>
      <View style={styles.who}>
        <View style={styles.line}>
          <Name {...words} />
        </View>
        <Phone {...words} />
      </View>
      <Portrait id={words.avatar} sex={words.sex} size={60} />
    </View>
    <Facts {...words} />
    <View style={styles.facts}>
      <Fact icon="card" text={statusDesc} />
      <Fact icon="mail" text={email} />
    </View>
    <Tags {...words} />
  </View>
)

const styles = StyleSheet.create({
  section: { gap: 12 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  who: { flex: 1, minWidth: 0, gap: 6 },
  // On narrow phones the facts beside the name wrap to the next line.
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  name: { ...Font.font20, ...Font.fontBold, flexShrink: 1, color: Color.textDark },
  active: {
    ...Font.font10,
    flexShrink: 0,
    paddingHorizontal: 6,
    borderRadius: 2,
    color: Color.primary,
    backgroundColor: Color.primaryLight,
  },
  status: { ...Font.font13, flexShrink: 0, color: Color.textGray },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 6 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4, maxWidth: '100%' },
  text: { ...Font.font13, flexShrink: 1, color: Color.textLight },
  phone: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 13,
    backgroundColor: Color.primaryLight,
  },
})
