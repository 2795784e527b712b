import type { findPosition as phone } from './location'

export const findPosition: typeof phone = timeoutMs =>
  new Promise(found => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => found({ latitude: coords.latitude, longitude: coords.longitude }),
      () => found(undefined),
      { timeout: timeoutMs, maximumAge: 2000 },
    )
  })
