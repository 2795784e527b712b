import { ImageBubble, TextBubble } from '#/components/ChatMessage/bubbles'
import { messageView } from '#/components/ChatMessage/messageView'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { ChatFrame } from '../shared/ChatFrame'
import { ChatHeader } from '../shared/ChatHeader'
import { Composer } from '../shared/Composer'
import { MessageList } from '../shared/MessageList'
import { ServiceChatModel } from './ServiceChatModel'

const Message = messageView<ServiceChatModel>({
  text: ({ item, model }) => <TextBubble {...item} model={model} />,
  image: ({ item, model }) => (
    <ImageBubble self={item.self} model={model} id={item.text} onPress={() => model.onImagePress(item)} />
  ),
})

export const ServiceChat = screen({
  name: 'ServiceChat',
  page: '客服消息',
  model: ServiceChatModel,
  draw: ({ model }) => (
    <ChatFrame model={model} head={<ChatHeader title={i('Ｋちゃん')} subtitle={i('Kivoスタッフ')} />}>
      <MessageList model={model} Message={Message} />
      <Composer model={model} placeholder="New Messager" hasEmoji={false} />
    </ChatFrame>
  ),
})
