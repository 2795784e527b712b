export { Color } from './Color'
export { Font, fontScale, fontScaleV2 } from './Font'
export { usePageSize, useSideInsets } from './pageSize'
export { Styles } from './Styles'
