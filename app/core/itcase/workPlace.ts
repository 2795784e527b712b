import { i } from '#/data/I18n'
import { railways } from '#/data/railways'

export interface PlacedCase {
  station?: string
  address?: { address?: string }
  /** True if remote work is possible. */
  workPlace?: boolean
}

async function stationName(code: string, word: string) {
  const { StationTable } = await railways()
  const name = StationTable.text(code)
  return name && name + word
}

/** Station or address, and the option of remote work; undefined without any of them. */
export async function getWorkPlace(
  { station, address, workPlace }: PlacedCase,
  withStationWord = false,
): Promise<string | undefined> {
  const name = station && (await stationName(station, withStationWord ? i('駅') : ''))
  return [name || address?.address, workPlace && i('在宅')].filter(Boolean).join(' / ') || undefined
}
