import { View } from 'react-native'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { NetError } from '#/components/NetError/NetError'
import type { SceneKey } from '#/core/router/scenes'
import { groupOf } from '#/core/router/tabs'
import { Color } from '#/core/theme'

interface Props {
  scene: SceneKey
  onReload: () => void
  /** It is there, and cannot be drawn. */
  isBroken?: boolean
}

/** Takes the place of one screen: the way back, the tabs and what lies below stay. */
export const BrokenScreen = ({ scene, onReload, isBroken }: Props) => (
  <View style={{ flex: 1, backgroundColor: Color.white }}>
    <ScreenHeader onBack={groupOf(scene) ? null : undefined} />
    <NetError onReload={onReload} isBroken={isBroken} isPublic />
  </View>
)
