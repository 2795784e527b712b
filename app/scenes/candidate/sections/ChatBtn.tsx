import { Button } from '#/components/Button/Button'
import { i } from '#/core/ServiceHub'

/** Button that opens the chat with a seeker. */
export const ChatBtn = ({ isFirstChat, onPress }: { isFirstChat: boolean; onPress: () => void }) => (
  <Button text={i(isFirstChat ? '立即沟通' : '继续沟通')} onPress={() => onPress()} style={{ flex: 1 }} />
)
