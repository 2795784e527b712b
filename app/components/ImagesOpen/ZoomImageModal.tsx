import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import {
  GestureDetector,
  GestureHandlerRootView,
  useCompetingGestures,
  useExclusiveGestures,
  useLongPressGesture,
  useTapGesture,
} from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Icon } from '#/components/Icon/Icon'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { AppModal } from '#/core/feedback/AppModal'
import { Spinner } from '#/core/feedback/Spinner'
import { i } from '#/core/ServiceHub'
import { Font, usePageSize, useSideInsets } from '#/core/theme'
import { LocalImage } from '#/platform/image'
import { motion } from '#/platform/motion'
import { suppressGhostClick } from '#/platform/suppressGhostClick'
import { savePhoto } from './savePhoto'
import { useZoom } from './useZoom'

interface Props {
  isShowImage: boolean
  /** Pictures without a URL are loading, or have failed. */
  zoomImages: { url?: string; isMissing?: boolean }[]
  currShowImgIndex: number
  callBack: (isShown: boolean) => void
}

export const ZoomImageModal = (props: Props) => {
  const [isShown, setShown] = useState(props.isShowImage)
  const sides = useSideInsets()
  const handleZoomPicture = (shown: boolean) => {
    setShown(shown)
    props.callBack(shown)
  }
  return (
    <AppModal
      label={i('照片')}
      visible={isShown}
      transparent
      animationType={motion.isReduced ? 'fade' : 'slide'}
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={() => handleZoomPicture(false)}
    >
      <GestureHandlerRootView style={[styles.viewer, sides]}>
        <Pictures {...props} close={() => handleZoomPicture(false)} />
      </GestureHandlerRootView>
    </AppModal>
  )
}

const Photo = ({ url, isMissing }: Props['zoomImages'][number]) => {
  const [damaged, setDamaged] = useState<string>()
  if (isMissing || (url && url === damaged)) return <Icon name="image" size={48} color="white" style={styles.missing} />
  if (!url) return <Spinner />
  return <LocalImage url={url} resizeMode="contain" style={styles.picture} onError={() => setDamaged(url)} />
}

const Pictures = ({ zoomImages, currShowImgIndex, close }: Props & { close: () => void }) => {
  const { width } = usePageSize()
  const { top } = useSafeAreaInsets()
  const { page, moves, doubleTap, rowStyle, pageStyle } = useZoom(currShowImgIndex, zoomImages.length)

  const offerSaving = async () => {
    suppressGhostClick()
    const url = zoomImages[page]?.url
    if (url && (await ActionSheet.ask(['保存图片', '取消'])) === 0) await savePhoto(url)
  }
  const tap = useTapGesture({ runOnJS: true, onActivate: close })
  const hold = useLongPressGesture({ runOnJS: true, onActivate: offerSaving })
  const gestures = useCompetingGestures(moves, hold, useExclusiveGestures(doubleTap, tap))

  return (
    <GestureDetector gesture={gestures}>
      <View style={styles.viewer} testID="viewer" onAccessibilityEscape={close}>
        <Animated.View style={[StyleSheet.absoluteFill, rowStyle]}>
          {zoomImages.map(
            ({ url, isMissing }, index) =>
              Math.abs(index - page) < 2 && (
                <Animated.View
                  // biome-ignore lint/suspicious/noArrayIndexKey: one picture may stand in several places
                  key={index}
                  style={[styles.page, { width, left: index * width }, index === page && pageStyle]}
                >
                  <Photo url={url} isMissing={isMissing} />
                </Animated.View>
              ),
          )}
        </Animated.View>
        {zoomImages.length > 1 && (
          <Text style={[styles.place, { top: top + 12 }]}>
            {page + 1} / {zoomImages.length}
          </Text>
        )}
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  viewer: { flex: 1, backgroundColor: 'black', overflow: 'hidden' },
  page: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  picture: { width: '100%', height: '100%' },
  missing: { alignSelf: 'center' },
  place: { ...Font.font16, position: 'absolute', alignSelf: 'center', color: 'white' },
})
