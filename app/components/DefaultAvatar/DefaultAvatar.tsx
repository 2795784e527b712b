import { ScrollView, StyleSheet, View } from 'react-native'
import { BottomSheet } from '#/components/BottomSheet/BottomSheet'
import { openSheetForResult } from '#/components/BottomSheet/SheetHost'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Press } from '#/components/Press/Press'
import { avatarsBySex } from '#/core/avatars'
import { CONST, i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'

export interface AvatarQuestion {
  /** "hr" shows the avatars for recruiters. */
  type?: 'hr'
  /** "F" or "M" limits the avatars for seekers to that sex. */
  sex?: string
}

const offered = ({ type, sex }: AvatarQuestion) => {
  if (type === 'hr') return CONST.DEFAULT_HR_AVATAR_V2
  return sex === 'F' || sex === 'M' ? avatarsBySex[sex] : CONST.DEFAULT_AVATAR_V2
}

interface Props extends AvatarQuestion {
  onAnswer: (id?: string) => void
}

const Avatars = ({ onAnswer, ...question }: Props) => (
  <BottomSheet
    label={i('头像')}
    onLeave={() => onAnswer()}
    style={{ height: question.type === 'hr' ? 250 : 340 }}
    testID="avatars"
  >
    <ScrollView showsVerticalScrollIndicator={false}>
      <View style={styles.grid}>
        {offered(question).map((id, index) => (
          <Press
            key={id}
            isFinal
            accessibilityLabel={`${i('头像')}${index + 1}`}
            onPress={() => onAnswer(id)}
            style={styles.cell}
          >
            <CacheImage id={id} style={styles.avatar} color={Color.primary} />
          </Press>
        ))}
      </View>
    </ScrollView>
  </BottomSheet>
)

/** Shows the built-in avatars: `await DefaultAvatar.ask({ sex })` resolves with the id of the chosen one. */
export const DefaultAvatar = {
  ask: (question: AvatarQuestion = {}) =>
    openSheetForResult<string>(answer => <Avatars {...question} onAnswer={answer} />),
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 20, paddingVertical: 25 },
  cell: { flexGrow: 1, alignItems: 'center', marginHorizontal: 5, marginTop: 15 },
  avatar: { width: 70, height: 70, borderRadius: 35 },
})
