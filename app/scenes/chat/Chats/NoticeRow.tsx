import { Text, View } from 'react-native'
import { Press } from '#/components/Press/Press'
import { SwipeRow } from '#/components/SwipeRow/SwipeRow'
import type { ChatsModel } from './ChatsModel'
import { styles } from './ChatsStyles'
import type { NoticeEntry } from './entries'

export const NoticeRow = ({ entry, model }: { entry: NoticeEntry; model: ChatsModel }) => (
  <SwipeRow of={entry.id} onPress={() => void model.onRemovePushPress(entry)}>
    <View style={styles.row}>
      <Press onPress={() => void model.onPushPress(entry)} style={styles.push}>
        <View style={styles.line}>
          {entry.badge > 0 && <View style={styles.dot} testID="unread" />}
          <Text numberOfLines={2} style={styles.pushTitle}>
            {`「${entry.title ?? ''}」`}
          </Text>
          <Text style={styles.date}>{entry.createAt}</Text>
        </View>
        <Text style={styles.pushText}>{entry.content}</Text>
      </Press>
    </View>
  </SwipeRow>
)
