import type { findPosition as phone } from './location'

export const findPosition: typeof phone = timeout =>
  new Promise(found => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => found({ latitude: coords.latitude, longitude: coords.longitude }),
      () => found(undefined),
      { timeout, maximumAge: 2000 },
    )
  })
