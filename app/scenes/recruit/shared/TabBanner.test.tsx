import { render } from '@testing-library/react-native'
import { RecruitModel } from '../Recruit/RecruitModel'
import { TabBanner } from './TabBanner'

test('TabBanner hides the help button after a failure until the list has a result', async () => {
  const tab = new RecruitModel({ kind: 'employee' })
  const withList = (state: object) => <TabBanner tab={tab} list={{ answered: false, items: [], ...state } as never} />
  const failed = { page: 'first' }
  const states = [{ failed }, {}, { failed }, { answered: true }, { answered: true, failed, items: [{}] }]
  const seen: boolean[] = []
  const view = await render(withList({}))
  for (const state of states) {
    await view.rerender(withList(state))
    seen.push(tab.hasNothing)
  }
  expect(seen).toEqual([true, true, true, false, false])
})
