import { observer } from 'mobx-react-lite'
import { Text, View } from 'react-native'
import { CountBadge } from '#/components/CountBadge/CountBadge'
import { Icon } from '#/components/Icon/Icon'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { SwipeRow } from '#/components/SwipeRow/SwipeRow'
import { i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'
import type { ChatsModel } from './ChatsModel'
import { styles } from './ChatsStyles'
import type { ChatEntry } from './entries'

/** Row for seekers: the other person with job title and company. */
const ForSeeker = ({ entry }: { entry: ChatEntry }) => (
  <>
    <View style={styles.called}>
      <Text numberOfLines={1} style={styles.name}>
        {entry.remark || entry.name}
      </Text>
      {entry.hasSign && (
        <View accessibilityLabel={i('好友')}>
          <Icon name="friendCheck" size={15} color={Color.orange} />
        </View>
      )}
    </View>
    <Text numberOfLines={1} style={styles.work}>
      {(entry.company && `${entry.companyName}·`) + entry.position}
    </Text>
  </>
)

/** Row for recruiters: distinguishes partners from seekers. */
const ForRecruiter = ({ entry }: { entry: ChatEntry }) => {
  const name = entry.remark || entry.name
  if (entry.companyName) {
    return (
      <View style={styles.called}>
        <Text numberOfLines={1} style={[styles.name, styles.partner]}>
          {`${name}@${entry.companyName}`}
        </Text>
        <Icon name="company" size={14} color={Color.primary} />
      </View>
    )
  }
  return (
    <View style={styles.called}>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      {entry.userLogout && <Text style={styles.gone}>{`[${i('已注销')}]`}</Text>}
    </View>
  )
}

export const ChatRow = observer(({ entry, model }: { entry: ChatEntry; model: ChatsModel }) => {
  const Who = model.isSeeker ? ForSeeker : ForRecruiter
  return (
    <SwipeRow of={entry.id} onPress={() => void model.onRemovePress(entry)}>
      <View style={styles.row}>
        <Press
          onPress={() => void model.onChatPress(entry)}
          aria-busy={model.opening === entry.id}
          style={[styles.chat, model.opening === entry.id && styles.chosen]}
        >
          <View style={styles.avatar}>
            <Portrait id={entry.avatar} size={46} />
            <CountBadge count={model.unreadOf(entry)} style={styles.badge} />
          </View>
          <View style={styles.words}>
            <View style={styles.line}>
              <View style={styles.who}>
                <Who entry={entry} />
              </View>
              <Text style={styles.date}>{entry.date}</Text>
            </View>
            <Text numberOfLines={1} style={styles.message}>
              {entry.message}
            </Text>
          </View>
        </Press>
      </View>
    </SwipeRow>
  )
})
