import * as Location from 'expo-location'

export interface Fix {
  latitude: number
  longitude: number
}

const late = (after: number) =>
  new Promise<never>((_, fail) => setTimeout(() => fail(new Error('暂时无法获取您的位置')), after))

/** One rough position of the phone, at most two seconds old. */
export const findPosition = async (timeout: number): Promise<Fix> => {
  const known = await Location.getLastKnownPositionAsync({ maxAge: 2000 })
  const asked = () => Location.getCurrentPositionAsync({ accuracy: Location.Accuracy.Low })
  const { coords } = known ?? (await Promise.race([asked(), late(timeout)]))
  return { latitude: coords.latitude, longitude: coords.longitude }
}
