import { StyleSheet, Text, View } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

/** A tinted note, optionally with a highlighted value. */
type Props = { content: string } | { preContent?: string; specContent: string; sufContent: string }

export const CRegisterTitleSpec = (props: Props) => (
  <View style={styles.box}>
    {'content' in props ? (
      <Text style={styles.text}>{i(props.content)}</Text>
    ) : (
      <Text style={styles.text}>
        {props.preContent && i(props.preContent)}
        <Text style={styles.value}> {props.specContent} </Text>
        {i(props.sufContent)}
      </Text>
    )}
  </View>
)

const styles = StyleSheet.create({
  box: { borderRadius: 4, paddingHorizontal: 10, paddingVertical: 5, backgroundColor: Color.CRegister.greenLight },
  text: { ...Font.font13, color: Color.CRegister.text },
  value: { ...Font.fontBold, color: Color.primary },
})
