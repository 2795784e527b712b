import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import * as Picker from 'expo-image-picker'
import { files } from './files'
import { formatOf, highest, LARGEST, mostOf, type Wanted } from './wantedPhoto'

/** A picture on this device, ready to be uploaded. */
export interface ImageRecord {
  path: string
  mime: string
}

/** A photo that was chosen. This reads it and makes it small: at full size it needs much memory. */
export type ChosenPhoto = () => Promise<ImageRecord>

const formats = { png: SaveFormat.PNG, jpeg: SaveFormat.JPEG }

const middle = ({ width, height }: { width: number; height: number }) => {
  const side = Math.min(width, height)
  return { originX: (width - side) / 2, originY: (height - side) / 2, width: side, height: side }
}

/** No photo is read at its own size. Of one that becomes a square, the shorter side is read as wide as that. */
const sizeToRead = ({ width, height }: Picker.ImagePickerAsset, wanted: Wanted) => {
  const { square, maxWidth } = wanted
  if (!square) return { maxWidth, maxHeight: highest(wanted) }
  const longer = Math.ceil((square * Math.max(width, height)) / Math.min(width, height))
  const side = Math.min(longer || LARGEST, LARGEST)
  return { maxWidth: side, maxHeight: side }
}

/** Drawn anew, a picture also loses what the camera wrote into it, such as the place. */
const drawn = async (photo: Picker.ImagePickerAsset, wanted: Wanted): Promise<ImageRecord> => {
  const { square, quality } = wanted
  const drawing = ImageManipulator.manipulate(photo.uri, sizeToRead(photo, wanted))
  try {
    if (square) {
      const read = await drawing.renderAsync()
      drawing.crop(middle(read)).resize({ width: square, height: square })
      read.release()
    }
    const picture = await drawing.renderAsync()
    const format = formatOf(wanted, photo.mimeType)
    const { uri } = await picture.saveAsync({ format: formats[format], compress: quality })
    picture.release()
    return { path: uri, mime: `image/${format}` }
  } finally {
    drawing.release()
    // The album hands over a copy in full size, and nobody else takes that away.
    if (photo.uri.startsWith('file:')) await files.remove(photo.uri).catch(() => {})
  }
}

const taken = ({ assets }: Picker.ImagePickerResult, wanted: Wanted): ChosenPhoto[] =>
  (assets ?? []).slice(0, mostOf(wanted)).map(photo => () => drawn(photo, wanted))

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
  /** What the person had chosen or taken when Android ended the app behind its album or camera. */
  async left(wanted: Wanted) {
    const result = await Picker.getPendingResultAsync()
    return result && 'assets' in result ? taken(result, wanted) : []
  },
}
