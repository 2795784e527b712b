import { StyleSheet, View } from 'react-native'
import { CommercialPopUp } from '#/components/Commercial/CommercialPopUp'
import { HelpPage } from '#/components/HelpPage/HelpPage'
import { Icon } from '#/components/Icon/Icon'
import { KindTabs } from '#/components/KindTabs/KindTabs'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { Press } from '#/components/Press/Press'
import { RemindBar } from '#/components/RemindBar/RemindBar'
import { TabContent } from '#/components/TabContent/TabContent'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import type { JobKind } from '#contract'
import { RecruitArbeit } from '../RecruitArbeit/RecruitArbeit'
import { RecruitEmployee } from '../RecruitEmployee/RecruitEmployee'
import { RecruitITCase } from '../RecruitITCase/RecruitITCase'
import { RecruitModel } from './RecruitModel'

/** Functions, as a built app evaluates a module on first use: the start only needs one list. */
const lists = {
  employee: (tab: RecruitModel) => <RecruitEmployee model={tab} />,
  arbeit: (tab: RecruitModel) => <RecruitArbeit model={tab} />,
  itcase: (tab: RecruitModel) => <RecruitITCase model={tab} />,
}
const tabs = () =>
  [
    { key: 'employee', value: i('社員') },
    { key: 'arbeit', value: i('時給') },
    { key: 'itcase', value: i('IT求人') },
  ] as const
const HELP = 4

/** The recruiter's first tab: candidates by kind of work. */
export const Recruit = screen({
  name: 'Recruit',
  page: '招聘',
  model: RecruitModel,
  draw: ({ model }: { model: RecruitModel; params: { kind?: JobKind } }) => {
    const { kind, sticker, checkRemind } = model
    return (
      <View style={styles.page}>
        <KivoHeader style={[styles.header, sticker && styles.sticker]}>
          <KindTabs isInHeader={sticker} data={tabs()} active={kind} onPress={model.onKindPress} />
          <Press accessibilityLabel={i('搜索')} onPress={model.onSearchPress} style={styles.search}>
            <Icon name="search" size={22} color={sticker ? Color.white : Color.text} />
          </Press>
        </KivoHeader>
        <TabContent tab={kind}>{lists[kind](model)}</TabContent>
        {!!checkRemind.remind && (
          <RemindBar remind={checkRemind.remind} button={checkRemind.button} onPress={model.onToPagePress} />
        )}
        {model.mayCover && !model.hasNothing && <HelpPage index={HELP} />}
        {model.mayCover && <CommercialPopUp model={model.commercial} />}
      </View>
    )
  },
})

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  header: { backgroundColor: Color.white, paddingLeft: 8 },
  sticker: { backgroundColor: Color.primary },
  search: { width: 48, height: 44, alignItems: 'center', justifyContent: 'center' },
})
