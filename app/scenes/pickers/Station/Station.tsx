import { Button } from '#/components/Button/Button'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { ChoosePage } from '../shared/ChoosePage'
import { StationModel } from './StationModel'

export const Station = screen({
  name: 'Station',
  page: 'Station',
  model: StationModel,
  draw: ({ model }) => (
    <ChoosePage
      model={model}
      within={model.lineName}
      onWithinPress={model.onChangeLinePress}
      placeholder={i('请输入车站')}
      title={i('选择沿途站点')}
      onPress={model.onStationPress}
    >
      {model.other === 'clear' && <Button light text={i('清除')} onPress={model.onClearPress} style={{ flex: 1 }} />}
      {model.other === 'line' && (
        <Button light text={i('全选，看整条线路')} onPress={model.onLinePress} style={{ paddingHorizontal: 14 }} />
      )}
      <Button text={i('下一步')} onPress={model.onNextPress} style={{ flex: 1 }} />
    </ChoosePage>
  ),
})
