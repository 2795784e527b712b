import { View } from 'react-native'
import { bannerStyles } from './bannerStyles'

/** Reserves the height of the default banners while they are loading. */
export const BannersToCome = () => (
  <View style={bannerStyles.page}>
    <View style={[bannerStyles.ground, bannerStyles.picture, { alignSelf: 'stretch' }]} />
  </View>
)
