import { ScrollView, Text } from 'react-native'
import { Button } from '#/components/Button/Button'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { StatusBarBackground } from '#/components/KivoHeader/StatusBarBackground'
import { Picture } from '#/components/Picture/Picture'
import { Press } from '#/components/Press/Press'
import { screen } from '#/core/screen/screen'
import { appModel } from '#/core/store/AppModel'
import { Color } from '#/core/theme'
import { os } from '#/platform/os'
import { Path, Svg } from '#/platform/svg'
import { VersionErrorModel } from './VersionErrorModel'
import { styles } from './VersionErrorStyles'

const HuaweiMarket = ({ onPress }: { onPress: () => void }) => (
  <Press onPress={onPress} style={styles.market}>
    <Svg width={44} height={44} viewBox="0 0 44 44">
      <Path
        d="M10 0h24a10 10 0 0 1 10 10v24a10 10 0 0 1-10 10H10A10 10 0 0 1 0 34V10A10 10 0 0 1 10 0z"
        fill="#e2303f"
      />
      <Path d="M15 14a7 7 0 0 0 14 0" fill="none" stroke="white" strokeWidth={2.5} strokeLinecap="round" />
    </Svg>
    <Text style={styles.marketName}>华为应用市场</Text>
  </Press>
)

export const VersionError = screen({
  name: 'VersionError',
  page: '版本更新',
  model: VersionErrorModel,
  draw: ({ model }) => {
    const { image, style, versionTitle, versionContent, versionButtonText = '' } = appModel.user
    return (
      <>
        <StatusBarBackground color={Color.white} />
        <ScrollView contentContainerStyle={styles.screen}>
          {image ? (
            <CacheImage id={image} style={style} color={Color.primary} />
          ) : (
            <Picture name="update" width={240} />
          )}
          <Text style={styles.title}>{versionTitle}</Text>
          <Text style={styles.text}>{versionContent}</Text>
          {os === 'ios' ? (
            <Button text={versionButtonText} onPress={model.onIosUpdate} style={styles.button} />
          ) : (
            <HuaweiMarket onPress={() => model.onAndroidUpdate('huawei')} />
          )}
        </ScrollView>
      </>
    )
  },
})
