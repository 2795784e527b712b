export { Color } from './Color'
export { Font, fontScale, fontScaleV2 } from './Font'
export { Styles } from './Styles'
