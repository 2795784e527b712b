import { Image } from 'react-native'
import type { LocalImageProps, images as phone, Size } from './image'

export const LocalImage = ({ url, ...rest }: LocalImageProps) => <Image source={{ uri: url }} {...rest} />

export const images: typeof phone = {
  size: url =>
    new Promise<Size>((found, failed) => Image.getSize(url, (width, height) => found({ width, height }), failed)),
  async base64(url) {
    const bytes = new Uint8Array(await (await fetch(url)).arrayBuffer())
    return btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))
  },
}
