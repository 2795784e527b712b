import { type ImageStyle, type LayoutChangeEvent, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { helper, i } from '#/core/ServiceHub'
import { usePageSize } from '#/core/theme'
import { Pressable } from '#/platform/pressable'
import type { BannerRecord } from '#contract'
import { bannerStyles as styles } from './bannerStyles'
import { Carousel } from './Carousel'

interface Props {
  data?: readonly Partial<BannerRecord>[]
  /** Style of each picture; its paddings surround the page. */
  style?: ImageStyle
  /** Reduces the page's width by 40. */
  smallScreen?: boolean
  onLayout?: (event: LayoutChangeEvent) => void
  /** Receives messages of the web page that a banner opens. */
  onMessage?: (message: unknown) => void
}

/** Banners in a carousel; a press opens their target. */
export const SwipeImage = ({ data = [], style, smallScreen = false, onLayout, onMessage }: Props) => {
  const whole = Math.round(usePageSize().width)
  const width = whole - (smallScreen ? 40 : 0)
  const { paddingHorizontal, paddingVertical, ...picture } = style ?? { ...styles.picture, width: whole - 16 }
  const room = style && { padding: 0, paddingHorizontal, paddingVertical }

  return (
    <View onLayout={onLayout}>
      <Carousel
        pages={data.map(({ _id = '' }) => _id)}
        width={width}
        draw={(at, isCopy) => {
          const banner = data[at] ?? {}
          return (
            <View style={[styles.page, room]}>
              <Pressable
                accessibilityRole="link"
                accessibilityLabel={banner.title || i('广告')}
                tabIndex={isCopy ? -1 : 0}
                onPress={() => void helper.onBannerPress({ ...banner, onMessage })}
                style={[styles.ground, { borderRadius: picture.borderRadius }]}
              >
                <CacheImage id={banner.image} resizeMode="stretch" style={picture} />
              </Pressable>
            </View>
          )
        }}
      />
    </View>
  )
}
