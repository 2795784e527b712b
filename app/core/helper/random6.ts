/** Six random hexadecimal digits. */
export const random6 = () =>
  Math.floor(Math.random() * 0x1000000)
    .toString(16)
    .padStart(6, '0')
