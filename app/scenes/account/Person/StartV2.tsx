import { useRef, useState } from 'react'
import { ScrollView, type ScrollViewInstance, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { Picture } from '#/components/Picture/Picture'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { usePageSize } from '#/core/theme'
import { motion } from '#/platform/motion'
import { kinds } from './kinds'
import { PersonStartModel } from './PersonStartModel'
import { styles } from './StartV2Styles'

/** A page for each kind of work, to swipe through. */
const Pages = ({ model }: { model: PersonStartModel }) => {
  const { width } = usePageSize()
  const pages = useRef<ScrollViewInstance>(null)
  const [shown, setShown] = useState(0)
  return (
    <>
      <ScrollView
        ref={pages}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.pages}
        scrollEventThrottle={50}
        onScroll={({ nativeEvent }) => setShown(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {kinds.map(({ picture, enter, colour, ground, press }) => (
          <View key={press} style={[styles.page, { width, backgroundColor: ground }]}>
            <View style={styles.picture}>
              <Picture name={picture} width={Math.min(width - 40, 420)} />
            </View>
            <Button text={i(enter)} onPress={model[press]} style={{ ...styles.enter, backgroundColor: colour }} />
          </View>
        ))}
      </ScrollView>
      <View style={styles.dots}>
        {kinds.map(({ enter, colour, press }, index) => (
          <Press
            key={press}
            accessibilityLabel={`${i(enter)} ${index + 1}/${kinds.length}`}
            onPress={() => pages.current?.scrollTo({ x: index * width, animated: !motion.isReduced })}
            hitSlop={10}
            style={[styles.dot, index === shown && { width: 18, backgroundColor: colour }]}
          />
        ))}
      </View>
    </>
  )
}

export const StartV2 = screen({
  name: 'StartV2',
  page: '寻找工作类型',
  model: PersonStartModel,
  draw: ({ model }) => (
    <View style={styles.whole}>
      <Pages model={model} />
      <View style={styles.header}>
        <ScreenHeader clear />
      </View>
    </View>
  ),
})
