import { File } from 'expo-file-system'
import { Image, type ImageContentFit } from 'expo-image'
import { type ImageStyle, Image as Plain, type StyleProp } from 'react-native'

export type ResizeMode = 'cover' | 'contain' | 'stretch' | 'center'

export interface LocalImageProps {
  url: string
  resizeMode?: ResizeMode
  style?: StyleProp<ImageStyle>
  onError?: () => void
}

const fits: Record<ResizeMode, ImageContentFit> = {
  cover: 'cover',
  contain: 'contain',
  stretch: 'fill',
  center: 'scale-down',
}

/**
 * A picture that lies on the device. It is read in the size in which it is shown and stays in memory, not on the disk
 * for a second time; where another one takes its place, the former does not show through.
 */
export const LocalImage = ({ url, resizeMode = 'cover', style, onError }: LocalImageProps) => (
  <Image
    source={url}
    recyclingKey={url}
    cachePolicy="memory"
    contentFit={fits[resizeMode]}
    style={style}
    onError={onError}
  />
)

export interface Size {
  width: number
  height: number
}

const asUri = (url: string) => (url.startsWith('/') ? `file://${url}` : url)

export const images = {
  /** A picture's own size. */
  size: (url: string) =>
    new Promise<Size>((found, failed) =>
      Plain.getSize(asUri(url), (width, height) => found({ width, height }), failed),
    ),
  base64: (url: string) => new File(asUri(url)).base64(),
}
