import { ScrollView, Text, View } from 'react-native'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { CONST, i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Pressable } from '#/platform/pressable'
import { RegionModel } from './RegionModel'
import { styles } from './RegionStyles'

const names = { JP: '日本', KR: '韩国', CN: '中国大陆', HK: '中国香港', TW: '中国台湾' }
const countries = ['JP', 'KR', 'CN', 'HK', 'TW'] as const

export const Region = screen({
  name: 'Region',
  page: '国家或地区',
  model: RegionModel,
  draw: ({ model, params: { localCode } }: { model: RegionModel; params: { localCode?: string } }) => (
    <View style={styles.page}>
      <ScreenHeader title={i('国家或地区')} />
      <ScrollView>
        {countries.map(country => {
          const code = CONST.REGION[country]
          const selected = code === localCode
          return (
            <Pressable
              key={country}
              accessibilityRole="radio"
              aria-checked={selected}
              onPress={() => model.onRegionPress(code)}
              style={({ pressed }) => [styles.entry, selected && styles.selected, pressed && styles.pressed]}
            >
              <Text style={styles.code}>+{code}</Text>
              <Text style={styles.name}>{i(names[country])}</Text>
            </Pressable>
          )
        })}
      </ScrollView>
    </View>
  ),
})
