import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { NetError } from '#/components/NetError/NetError'
import { Press } from '#/components/Press/Press'
import { Spinner } from '#/core/feedback/Spinner'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { hasNoExperience } from '#/core/storage/records/UserRegisterData'
import { Color, Font } from '#/core/theme'
import { CRegisterModel } from './CRegisterModel'
import { pages } from './pages'
import { CRegisterProgressBar } from './widgets/CRegisterProgressBar'

/** Action in the header beside the back button. */
const HeaderAction = observer(({ model }: { model: CRegisterModel }) => {
  const isWork = model.currentStep === '7'
  if (isWork && !hasNoExperience(model.userRegisterData)) return null
  return (
    <Press onPress={isWork ? model.onNoInternship : model.onPressLogout} style={styles.action}>
      <Text style={styles.actionText}>{i(isWork ? '暂无实习' : '变更身份')}</Text>
    </Press>
  )
})

const CurrentPage = observer(({ model }: { model: CRegisterModel }) => {
  const { currentStep: step, hasFailed } = model
  if (hasFailed) return <NetError onReload={() => void model.onInit()} />
  if (!step) return <Spinner size="large" style={styles.waiting} />
  const Page = pages[step]
  return (
    <>
      <CRegisterProgressBar step={step} />
      <Page
        key={step}
        currentStep={step}
        userData={model.userRegisterData}
        chinaCities={model.chinaCities}
        isEndPage={model.isEndPage}
        onSubmit={model.onSaveStep}
        onForm={model.onForm}
      />
    </>
  )
})

export const CRegister = screen({
  name: 'CRegister',
  model: CRegisterModel,
  draw: ({ model }) => (
    <View style={styles.screen}>
      <ScreenHeader
        title={i(model.title)}
        onBack={model.isStartPage ? null : undefined}
        right={<HeaderAction model={model} />}
      />
      <CurrentPage model={model} />
    </View>
  ),
})

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Color.white },
  waiting: { flex: 1 },
  action: { minHeight: 44, justifyContent: 'center' },
  actionText: { ...Font.font14, color: Color.primary },
})
