export { Path, Svg, SvgXml } from 'react-native-svg'
