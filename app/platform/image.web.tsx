import { Image, View } from 'react-native'
import { throwNetworkError } from '#/platform/sendRequest'
import type { LocalImageProps, images as phone, Size } from './image'

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'scale-down' } as const

/** React Native Web renders several elements for each picture, which is too slow in long lists. */
export const LocalImage = ({ url, resizeMode = 'cover', style, onError }: LocalImageProps) => (
  <View style={style}>
    <img
      // A new element for each picture: otherwise the former one stays until the next has loaded.
      key={url}
      src={url}
      alt=""
      draggable={false}
      onError={onError}
      style={{ width: '100%', height: '100%', objectFit: fits[resizeMode], borderRadius: 'inherit' }}
    />
  </View>
)

export const images: typeof phone = {
  size: url =>
    new Promise<Size>((found, failed) => Image.getSize(url, (width, height) => found({ width, height }), failed)),
  async base64(url) {
    const bytes = new Uint8Array(await (await fetch(url).catch(throwNetworkError)).arrayBuffer())
    return btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))
  },
}
