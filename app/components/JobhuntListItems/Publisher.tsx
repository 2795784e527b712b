import { StyleSheet, Text, View } from 'react-native'
import { IconCompanyIdentification } from '#/components/IconCompanyIdentification/IconCompanyIdentification'
import { Portrait } from '#/components/Portrait/Portrait'
import { Color, Font } from '#/core/theme'

interface Props {
  avatar?: string
  words: string
  certified?: boolean
  time?: string
}

/** Publisher and time of publication, at the foot of a row. */
const Publisher = ({ avatar, words, certified = false, time = '' }: Props) => (
  <View style={styles.line}>
    <Portrait id={avatar} size={30} />
    <View style={styles.who}>
      <Text numberOfLines={1} style={styles.words}>
        {words}
      </Text>
      {certified && <IconCompanyIdentification />}
    </View>
    <Text style={styles.time}>{time}</Text>
  </View>
)

export const RecruiterBottom = ({ avatar = '', uname = '', uposition = '', updateAt = '' }) => (
  <Publisher avatar={avatar} words={`${uname} · ${uposition}`} time={updateAt} />
)

export const ItcaseBottom = ({
  bossAvatar = '',
  bossName = '',
  companyName = '',
  companyStatus = '',
  publishTime = '',
}) => (
  <Publisher
    avatar={bossAvatar}
    words={`${bossName}@${companyName}`}
    certified={companyStatus === '1'}
    time={publishTime}
  />
)

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  who: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  words: { ...Font.font13, color: Color.textLight, flexShrink: 1 },
  time: { ...Font.font13, color: '#949494' },
})
