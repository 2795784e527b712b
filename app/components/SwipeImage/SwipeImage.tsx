import { type ImageStyle, type LayoutChangeEvent, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { helper } from '#/core/ServiceHub'
import { Styles } from '#/core/theme'
import type { BannerRecord } from '#contract'
import { Turning } from './Turning'

interface Props {
  data?: readonly Partial<BannerRecord>[]
  /** Of each picture; its paddings also lie around the page. */
  style?: ImageStyle
  /** The page is 40 narrower than the window. */
  smallScreen?: boolean
  onLayout?: (event: LayoutChangeEvent) => void
  /** Hears a web page that a banner opens. */
  onMessage?: (message: unknown) => void
}

/** Banners that turn by themselves; a press opens what they point to. */
export const SwipeImage = ({ data = [], style, smallScreen = false, onLayout, onMessage }: Props) => {
  const whole = Math.round(useWindowDimensions().width)
  const width = whole - (smallScreen ? 40 : 0)
  const room = style && {
    padding: 0,
    paddingHorizontal: style.paddingHorizontal,
    paddingVertical: style.paddingVertical,
  }

  const onPress = ({ url, title, page, inject, param, toPageType, webViewParam }: Partial<BannerRecord>) => {
    if (page || url || toPageType)
      void helper.onBannerPress({ url, title, page, inject, param, onMessage, toPageType, webViewParam })
  }
  return (
    <View onLayout={onLayout}>
      <Turning
        pages={data.map(({ _id = '' }) => _id)}
        width={width}
        draw={at => {
          const banner = data[at] ?? {}
          return (
            <View style={[styles.page, room]}>
              <Pressable accessibilityRole="link" accessibilityLabel={banner.title} onPress={() => onPress(banner)}>
                <CacheImage
                  id={banner.image}
                  resizeMode="stretch"
                  style={style ?? { ...styles.picture, width: whole - 16 }}
                />
              </Pressable>
            </View>
          )
        }}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  page: { ...Styles.line, alignItems: 'center', padding: 8 },
  picture: { height: 150, borderRadius: 8 },
})
