import { useEffect, useRef, useState } from 'react'
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native'
import type { LocalImageProps, images as phone, Size } from './image'

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'scale-down' } as const

/** Milliseconds within which most pictures have come: a sign for each would slow down a list that is scrolled fast. */
const SOON = 300

/** React Native's own draws each picture twice and three times over, which long lists cannot afford. */
export const LocalImage = ({
  url,
  resizeMode = 'cover',
  style,
  onError,
  color,
  keepsFormer = false,
}: LocalImageProps) => {
  const image = useRef<HTMLImageElement>(null)
  const [late, setLate] = useState('')
  useEffect(() => {
    const isComing = () => image.current?.complete === false
    if (!color || !isComing()) return
    const timer = setTimeout(() => isComing() && setLate(url), SOON)
    return () => clearTimeout(timer)
  }, [url, color])
  const isLate = late === url
  return (
    <View style={style}>
      <img
        ref={image}
        // Where a new element takes the place of the former, that one is gone at once.
        key={keepsFormer ? undefined : url}
        src={url}
        alt=""
        draggable={false}
        onError={onError}
        onLoad={isLate ? () => setLate('') : undefined}
        style={{ width: '100%', height: '100%', objectFit: fits[resizeMode], borderRadius: 'inherit' }}
      />
      {isLate && <ActivityIndicator size="small" color={color} style={StyleSheet.absoluteFill} />}
    </View>
  )
}

export const images: typeof phone = {
  direct: address => address,
  size: url =>
    new Promise<Size>((found, failed) => Image.getSize(url, (width, height) => found({ width, height }), failed)),
  async base64(url) {
    const bytes = new Uint8Array(await (await fetch(url)).arrayBuffer())
    return btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))
  },
}
