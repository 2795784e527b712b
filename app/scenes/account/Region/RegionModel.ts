import { nav } from '#/core/ServiceHub'

export class RegionModel {
  onRegionPress = (region: string) => nav.ok({ region })
}
