import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { registerRootComponent } from 'expo'
import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Text } from 'react-native'

// Minimal app made of Kivo's libraries: the reference for the start time in `npm run bench`.
const Stack = createNativeStackNavigator()
const Tabs = createBottomTabNavigator()
const state = observable({ text: 'One text' })

const Page = observer(() => <Text>{state.text}</Text>)
const Home = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="page" component={Page} />
  </Tabs.Navigator>
)

registerRootComponent(() => (
  <NavigationContainer>
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="home" component={Home} />
    </Stack.Navigator>
  </NavigationContainer>
))
