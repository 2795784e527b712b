import { type ImageStyle, type LayoutChangeEvent, StyleSheet, useWindowDimensions, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { helper, i } from '#/core/ServiceHub'
import { Color, Styles } from '#/core/theme'
import { Pressable } from '#/platform/pressable'
import type { BannerRecord } from '#contract'
import { Carousel } from './Carousel'

interface Props {
  data?: readonly Partial<BannerRecord>[]
  /** Of each picture; its paddings lie around the page. */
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
  const { paddingHorizontal, paddingVertical, ...picture } = style ?? { ...standard, width: whole - 16 }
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

/** As much room as the standard banners take, until it is known whether there are any. */
export const BannersToCome = () => (
  <View style={styles.page}>
    <View style={[styles.ground, standard, styles.toCome]} />
  </View>
)

const standard = { height: 150, borderRadius: 8 }

const styles = StyleSheet.create({
  page: { ...Styles.line, alignItems: 'center', padding: 8 },
  /** Until the picture is there. */
  ground: { backgroundColor: Color.lineDark },
  toCome: { alignSelf: 'stretch' },
})
