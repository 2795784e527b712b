import type { Fix } from './location'

/** One rough position of this machine, at most two seconds old; nothing where none is found in time. */
export const findPosition = (timeout: number) =>
  new Promise<Fix | undefined>(found => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => found({ latitude: coords.latitude, longitude: coords.longitude }),
      () => found(undefined),
      { timeout, maximumAge: 2000 },
    )
  })
