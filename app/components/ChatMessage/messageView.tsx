import { pickBy } from 'es-toolkit/object/pickBy'
import { type ComponentType, memo } from 'react'
import { View } from 'react-native'
import { momentText } from '#/core/helper/time'
import { isDrawable } from '#/core/im/conversations'
import type { Kind, StoredEntry, StoredMessage } from '#/core/storage/records/messages'
import { CenteredLine } from './bubbles'

/** Whom the person talks with, as the bubbles show them. */
export interface Peer {
  /** File id of the picture. */
  avatar?: string
  name?: string
  /** The person's own name for them. */
  remark?: string
  /** A tap beside what can be pressed. */
  onHideCommon(): void
}

/** How a chat draws each kind of message. One that is not here is drawn as a text. */
export type Kinds<Model> = {
  [K in Exclude<Kind, 'text'>]?: ComponentType<{ item: StoredMessage<K>; model: Model }>
} & { text: ComponentType<{ item: StoredMessage; model: Model }> }

/** Makes the component that draws one entry of a chat. It draws again only for another entry. */
export const messageView = <Model extends Peer>(kinds: Kinds<Model>) =>
  memo(({ item, model }: { item: StoredEntry; model: Model }) => {
    if (item.type === 'time') return <CenteredLine text={momentText(new Date(item.time))} />
    const Shown = (Object.hasOwn(kinds, item.type) ? kinds[item.type] : kinds.text) as Kinds<Model>['text']
    // A list that grows upwards would turn the parts of a message around.
    return (
      <View>
        <Shown item={pickBy(item, isDrawable) as StoredMessage} model={model} />
      </View>
    )
  })
