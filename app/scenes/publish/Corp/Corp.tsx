import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Page } from '#/components/Page/Page'
import { Press } from '#/components/Press/Press'
import { Steps } from '#/components/Steps/Steps'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { CorpModel } from './CorpModel'

export const Corp = screen({
  name: 'Corp',
  page: '选择招聘类型',
  model: CorpModel,
  draw: ({ model }) => (
    <Page onBack={null}>
      <Steps texts={['创建名片', '发布职位']} done={2} />
      <ScrollView contentContainerStyle={styles.body}>
        {model.addPositionList.map(({ text, icon, color, open }) => (
          <Press key={text} onPress={open} style={[styles.card, { backgroundColor: `${color}1f` }]}>
            <Text style={styles.text}>{text}</Text>
            <View style={[styles.icon, { backgroundColor: color }]}>
              <Icon name={icon} size={34} color={Color.white} />
            </View>
          </Press>
        ))}
      </ScrollView>
    </Page>
  ),
})

const styles = StyleSheet.create({
  body: { padding: 20, gap: 14 },
  card: {
    minHeight: 112,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 24,
    borderRadius: 12,
  },
  text: { ...Font.font19, ...Font.fontBold, color: Color.textDark },
  icon: { width: 64, height: 64, borderRadius: 32, alignItems: 'center', justifyContent: 'center' },
})
