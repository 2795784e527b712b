import { Button } from '#/components/Button/Button'
import { i } from '#/core/ServiceHub'

export const ChatBtn = ({ isFirstChat, onPress }: { isFirstChat: boolean; onPress: () => void }) => (
  <Button text={i(isFirstChat ? '立即沟通' : '继续沟通')} onPress={() => onPress()} style={{ flex: 1 }} />
)
