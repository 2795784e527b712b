import type { findPosition as phone } from './location'

/** The system's own location manager finds it: many phones of this app's people lack Google's services. */
export const findPosition: typeof phone = async timeoutMs => {
  const { Location, LocationProfile, LocationProvider } = await import('expo-location/next')
  const oldest = Date.now() - 2000
  try {
    Location.setLocationProvider(LocationProvider.Android())
    const options = { timeout: timeoutMs / 1000, maxCachedAge: 2, profile: LocationProfile.LOW_POWER }
    const found = await Location.getPosition(options)
    // Where none is found in time, the system hands over the last one that it knows, however old.
    return found && found.timestamp >= oldest ? found.coordinates : undefined
  } catch {
    return undefined
  }
}
