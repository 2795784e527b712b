import { Component } from 'react'
import { Animated, Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Press } from '#/components/Press/Press'
import { CONST } from '#/core/CONST'
import { i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'

interface Props {
  /** "hr" offers the recruiters' avatars. */
  type?: string
  onSelectAvatar?: (id: string) => void
}

interface State {
  show: boolean
  avatars: readonly string[]
}

/** The sheet of built-in avatars. Whoever opens it keeps a reference to it and calls `show`. */
export class DefaultAvatar extends Component<Props, State> {
  static readonly avatarType_hr = 'hr'
  static readonly defaultAvatarType = {
    default: { avatars: CONST.DEFAULT_AVATAR_V2, height: 340 },
    hr: { avatars: CONST.DEFAULT_HR_AVATAR_V2, height: 250 },
  }

  private readonly preset =
    DefaultAvatar.defaultAvatarType[this.props.type === DefaultAvatar.avatarType_hr ? 'hr' : 'default']
  private readonly offset = new Animated.Value(this.preset.height)
  private readonly mask = new Animated.Value(0)

  override state: State = { show: false, avatars: this.preset.avatars }

  /** Opens the sheet; of the default set, `sex` offers only the avatars that fit it. */
  show = ({ sex }: { sex?: string } = {}) => {
    this.setState({ show: true, avatars: this.avatarsFor(sex) })
    this.slide(0, 0.5)
  }

  hide = () => this.slide(this.preset.height, 0, () => this.setState({ show: false }))

  private avatarsFor(sex?: string) {
    const { avatars } = this.preset
    if (this.preset !== DefaultAvatar.defaultAvatarType.default) return avatars
    if (sex === 'F') return avatars.slice(0, 12)
    return sex === 'M' ? avatars.slice(12) : avatars
  }

  private slide(offset: number, mask: number, arrived?: () => void) {
    const to = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, { toValue, duration: 100, useNativeDriver: true })
    // A sheet that is shown again while it slides away stays.
    Animated.parallel([to(this.offset, offset), to(this.mask, mask)]).start(({ finished }) => finished && arrived?.())
  }

  private choose(id: string) {
    this.hide()
    this.props.onSelectAvatar?.(id)
  }

  override render() {
    const { show, avatars } = this.state
    return (
      <Modal visible={show} transparent statusBarTranslucent onRequestClose={this.hide}>
        <Animated.View style={[styles.mask, { opacity: this.mask }]}>
          <Pressable accessibilityLabel={i('关闭')} onPress={this.hide} style={StyleSheet.absoluteFill} />
        </Animated.View>
        <Animated.View
          style={[styles.sheet, { height: this.preset.height, transform: [{ translateY: this.offset }] }]}
          testID="avatars"
        >
          <ScrollView showsVerticalScrollIndicator={false}>
            <View style={styles.grid}>
              {avatars.map((id, at) => (
                <Press
                  key={id}
                  accessibilityLabel={`${i('头像')}${at + 1}`}
                  onPress={() => this.choose(id)}
                  style={styles.cell}
                >
                  <CacheImage id={id} style={styles.avatar} color={Color.primary} />
                </Press>
              ))}
            </View>
          </ScrollView>
        </Animated.View>
      </Modal>
    )
  }
}

const styles = StyleSheet.create({
  mask: { ...StyleSheet.absoluteFill, backgroundColor: Color.mask },
  sheet: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    paddingVertical: 25,
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
    backgroundColor: Color.white,
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 20 },
  cell: { flexGrow: 1, alignItems: 'center', marginHorizontal: 5, marginTop: 15 },
  avatar: { width: 70, height: 70, borderRadius: 35 },
})
