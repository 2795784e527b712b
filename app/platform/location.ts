import * as Location from 'expo-location'

export interface Fix {
  latitude: number
  longitude: number
}

/** One rough position of the phone, at most two seconds old; nothing where none is found in time. */
export const findPosition = async (timeoutMs: number): Promise<Fix | undefined> => {
  const late = new Promise<undefined>(over => setTimeout(over, timeoutMs))
  try {
    const known = await Location.getLastKnownPositionAsync({ maxAge: 2000 })
    const found =
      known ?? (await Promise.race([Location.getCurrentPositionAsync({ accuracy: Location.Accuracy.Low }), late]))
    return found && { latitude: found.coords.latitude, longitude: found.coords.longitude }
  } catch {
    return undefined
  }
}
