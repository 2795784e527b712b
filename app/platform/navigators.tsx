export { createBottomTabNavigator as createTabs } from '@react-navigation/bottom-tabs'
export { NavigationContainer } from '@react-navigation/native'
export { createNativeStackNavigator as createStack } from '@react-navigation/native-stack'
