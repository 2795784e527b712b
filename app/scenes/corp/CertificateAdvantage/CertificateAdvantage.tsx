import { ScrollView, StyleSheet } from 'react-native'
import { Button } from '#/components/Button/Button'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Page } from '#/components/Page/Page'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import { CertificateAdvantageModel } from './CertificateAdvantageModel'

export const CertificateAdvantage = screen({
  name: 'CertificateAdvantage',
  page: '认证优势',
  model: CertificateAdvantageModel,
  draw: ({ model }) => (
    <Page title={i('认证优势')} foot={<Button text={i('去认证')} onPress={model.goCertificate} style={styles.go} />}>
      <ScrollView contentContainerStyle={styles.body}>
        {!!model.image && <CacheImage id={model.image} autoHeight color={Color.primary} style={styles.picture} />}
      </ScrollView>
    </Page>
  ),
})

const styles = StyleSheet.create({
  go: { flex: 1 },
  body: { paddingVertical: 15, alignItems: 'center' },
  picture: { width: 340 },
})
