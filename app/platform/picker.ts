import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import * as Picker from 'expo-image-picker'

/** A picture on this device, ready to be uploaded. */
export interface ImageRecord {
  path: string
  mime: string
}

export interface Wanted {
  /** How many may be chosen at most. */
  limit?: number
  /** Cuts out a square and makes it this wide. */
  square?: number
  /** Wider pictures are made as wide as this. */
  maxWidth: number
  /** From 0 to 1. */
  quality: number
}

/** No canvas of an older iPhone holds more, and no small phone has the memory for it. */
const LARGEST = 4096

const middle = ({ width, height }: { width: number; height: number }) => {
  const side = Math.min(width, height)
  return { originX: (width - side) / 2, originY: (height - side) / 2, width: side, height: side }
}

/** Drawn anew, a picture also loses what the camera wrote into it, such as the place. */
const prepared = async (photo: Picker.ImagePickerAsset, { square, maxWidth, quality }: Wanted) => {
  const drawing = ImageManipulator.manipulate(photo.uri, { maxWidth: LARGEST, maxHeight: LARGEST })
  if (square) {
    const read = await drawing.renderAsync()
    drawing.crop(middle(read)).resize({ width: square, height: square })
    read.release()
  } else if (photo.width > maxWidth) drawing.resize({ width: maxWidth })
  const drawn = await drawing.renderAsync()
  // What shows through a logo would turn black. Large pictures are seldom see-through, and would be slow to send.
  const isLogo = square !== undefined && photo.mimeType === 'image/png'
  const format = isLogo ? SaveFormat.PNG : SaveFormat.JPEG
  const { uri } = await drawn.saveAsync({ format, compress: quality })
  drawn.release()
  drawing.release()
  return { path: uri, mime: `image/${format}` }
}

const taken = async ({ assets }: Picker.ImagePickerResult, wanted: Wanted) => {
  const images: ImageRecord[] = []
  // One after the other: several photos at full size would not fit into the memory of a small phone.
  // Some albums let people choose more than they may: one too many tells the form so.
  const most = wanted.limit && wanted.limit > 1 ? wanted.limit + 1 : 1
  for (const photo of assets?.slice(0, most) ?? [])
    images.push(
      await prepared(photo, wanted).catch(() => {
        throw new Error('无法读取这张图片，请换一张，或保存为JPG后再试')
      }),
    )
  return images
}

/** Pictures that the person chooses or takes; none when the person backs out. */
export const picker = {
  async choose(wanted: Wanted) {
    const { limit = 1, square } = wanted
    const options: Picker.ImagePickerOptions = { mediaTypes: 'images' }
    if (square) Object.assign(options, { allowsEditing: true, aspect: [1, 1] })
    if (limit > 1) Object.assign(options, { allowsMultipleSelection: true, selectionLimit: limit })
    return taken(await Picker.launchImageLibraryAsync(options), wanted)
  },
  async photograph(wanted: Wanted) {
    return taken(await Picker.launchCameraAsync({ mediaTypes: 'images' }), wanted)
  },
}
