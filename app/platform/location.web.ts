import type { Fix } from './location'

/** One rough position of this machine, at most two seconds old. */
export const findPosition = (timeout: number) =>
  new Promise<Fix>((found, fail) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => found({ latitude: coords.latitude, longitude: coords.longitude }),
      () => fail(new Error('暂时无法获取您的位置')),
      { timeout, maximumAge: 2000 },
    )
  })
