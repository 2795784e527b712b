import { Suspense, use } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import loadError from '#/assets/pictures/loadError'
import netError from '#/assets/pictures/netError'
import { SvgXml } from '#/platform/svg'

/** Each picture with its size, of which only the proportions count; it is loaded when it is first shown. */
const pictures = {
  // These have to show when nothing can be loaded any more.
  netError: { size: [240, 180], load: async () => ({ default: netError }) },
  loadError: { size: [240, 180], load: async () => ({ default: loadError }) },
  icon_officeclerk_2: { size: [240, 180], load: () => import('#/assets/pictures/icon_officeclerk_2') },
  icon_temporaryworker_2: { size: [240, 180], load: () => import('#/assets/pictures/icon_temporaryworker_2') },
  icon_empty: { size: [240, 180], load: () => import('#/assets/pictures/icon_empty') },
  welcome: { size: [240, 180], load: () => import('#/assets/pictures/welcome') },
  update: { size: [240, 180], load: () => import('#/assets/pictures/update') },
  scanHint: { size: [240, 180], load: () => import('#/assets/pictures/scanHint') },
  bg_modal: { size: [312, 120], load: () => import('#/assets/pictures/bg_modal') },
  logo: { size: [100, 100], load: () => import('#/assets/pictures/logo') },
} satisfies Record<string, { size: [number, number]; load: () => Promise<{ default: string }> }>

export type PictureName = keyof typeof pictures

const drawings = new Map<PictureName, Promise<string>>()

function drawingOf(name: PictureName) {
  const known = drawings.get(name)
  if (known) return known
  const drawing = pictures[name].load().then(
    picture => picture.default,
    () => {
      drawings.delete(name)
      return ''
    },
  )
  drawings.set(name, drawing)
  return drawing
}

type Size = { width: number; height: number }

function Drawing({ name, ...size }: { name: PictureName } & Size) {
  const xml = use(drawingOf(name))
  return xml ? <SvgXml xml={xml} {...size} /> : null
}

type Props = { name: PictureName; width: number; style?: StyleProp<ViewStyle> }

export function Picture({ name, width, style }: Props) {
  const [across, down] = pictures[name].size
  const size = { width, height: (width * down) / across }
  return (
    <View style={[size, style]}>
      <Suspense fallback={null}>
        <Drawing name={name} {...size} />
      </Suspense>
    </View>
  )
}
