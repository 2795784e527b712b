import { observer } from 'mobx-react-lite'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import modalBand from '#/assets/pictures/bg_modal'
import officeClerk from '#/assets/pictures/icon_officeclerk_2'
import temporaryWorker from '#/assets/pictures/icon_temporaryworker_2'
import loadError from '#/assets/pictures/loadError'
import netError from '#/assets/pictures/netError'
import { observablePromise } from '#/core/screen/observablePromise'
import { SvgXml } from '#/platform/svg'

/** Illustrations with their proportions, loaded on first use. */
const pictures = {
  // Bundled, as they are shown when nothing can be loaded.
  netError: { size: [240, 180], load: async () => ({ default: netError }) },
  loadError: { size: [240, 180], load: async () => ({ default: loadError }) },
  // Bundled, as they are on the first screen.
  icon_officeclerk_2: { size: [240, 180], load: async () => ({ default: officeClerk }) },
  icon_temporaryworker_2: { size: [240, 180], load: async () => ({ default: temporaryWorker }) },
  // Bundled, as it is small, and a question would open without it.
  bg_modal: { size: [312, 120], load: async () => ({ default: modalBand }) },
  icon_empty: { size: [240, 180], load: () => import('#/assets/pictures/icon_empty') },
  icon_friends_complete: { size: [240, 180], load: () => import('#/assets/pictures/icon_friends_complete') },
  jobEmployee: { size: [240, 180], load: () => import('#/assets/pictures/jobEmployee') },
  jobArbeit: { size: [240, 180], load: () => import('#/assets/pictures/jobArbeit') },
  jobItcase: { size: [240, 180], load: () => import('#/assets/pictures/jobItcase') },
  welcome: { size: [240, 180], load: () => import('#/assets/pictures/welcome') },
  update: { size: [240, 180], load: () => import('#/assets/pictures/update') },
  scanHint: { size: [240, 180], load: () => import('#/assets/pictures/scanHint') },
  logo: { size: [100, 100], load: () => import('#/assets/pictures/logo') },
} satisfies Record<string, { size: [number, number]; load: () => Promise<{ default: string }> }>

export type PictureName = keyof typeof pictures

const drawings = new Map<PictureName, () => string | undefined>()

function drawingOf(name: PictureName) {
  const known = drawings.get(name)
  if (known) return known
  const drawing = observablePromise(() =>
    pictures[name].load().then(
      picture => picture.default,
      () => {
        drawings.delete(name)
        return ''
      },
    ),
  )
  drawings.set(name, drawing)
  return drawing
}

type Props = { name: PictureName; width: number; style?: StyleProp<ViewStyle> }

export const Picture = observer(({ name, width, style }: Props) => {
  const [across, down] = pictures[name].size
  const size = { width, height: (width * down) / across }
  const xml = drawingOf(name)()
  return <View style={[size, style]}>{xml ? <SvgXml xml={xml} {...size} /> : null}</View>
})
