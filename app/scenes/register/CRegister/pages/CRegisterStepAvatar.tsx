import { observable } from 'mobx'
import { StyleSheet, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { fromAlbum } from '#/components/ChoosePhoto/fromAlbum'
import { PhotoUploadOverlay } from '#/components/ChoosePhoto/PhotoUploadOverlay'
import { readyToSubmit } from '#/components/ChoosePhoto/readyToSubmit'
import { SinglePhotoModel } from '#/components/ChoosePhoto/SinglePhotoModel'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { avatarsBySex } from '#/core/avatars'
import { CONST, i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'
import { pressed } from '#/core/tool'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { CRegisterTitleSpec } from '../widgets/CRegisterTitleSpec'
import { type StepProps, wizardPage } from '../wizardPage'

const everyAvatar: readonly string[] = CONST.DEFAULT_AVATAR_V2

class AvatarForm {
  @observable accessor avatar = ''
  readonly portrait = new SinglePhotoModel(id => this.onChoose(id))
  private isLeft = false
  /** Built-in avatars that match the seeker. */
  readonly offered: readonly string[]

  constructor({ userData }: StepProps) {
    this.offered = userData.sexItem ? avatarsBySex[userData.sexItem.key] : everyAvatar
  }

  get valid() {
    return this.avatar !== '' || this.portrait.photo !== undefined
  }
  get answers() {
    return { avatar: this.avatar }
  }
  get isPhoto() {
    return this.avatar !== '' && !everyAvatar.includes(this.avatar)
  }

  isChosen(id: string) {
    return id === this.avatar && !this.portrait.photo
  }

  @pressed async isReady(): Promise<boolean | undefined> {
    return (await readyToSubmit(this, [this.portrait])) && !this.isLeft
  }
  close() {
    this.isLeft = true
    this.portrait.clear()
  }

  private onChoose(id: string) {
    this.avatar = id
  }
  onDrawnPress = (id: string) => this.portrait.use(id)
  onPhotoPress = () => this.portrait.change(fromAlbum)
}

export const CRegisterStepAvatar = wizardPage({
  form: AvatarForm,
  endText: '完 成',
  draw: ({ form }) => (
    <>
      <View>
        <CRegisterTitle type="second" content="最后上传你的专属头像" />
        <CRegisterTitle type="second" content="开启求职之旅吧~" />
      </View>
      <CRegisterTitleSpec content="上传真实头像，更容易被招聘方看到哦~" />
      <Press accessibilityLabel={i('上传头像')} onPress={form.onPhotoPress} style={styles.upload}>
        {form.isPhoto ? (
          <CacheImage id={form.avatar} style={styles.photo} color={Color.primary} />
        ) : (
          <Icon name="camera" size={44} color={Color.primary} />
        )}
        <PhotoUploadOverlay photo={form.portrait.shown} size={180} />
      </Press>
      <CRegisterTitle content="或选择默认头像" style={styles.or} />
      <View style={styles.grid} accessibilityRole="radiogroup">
        {form.offered.map((id, index) => (
          <View key={id} style={styles.cell}>
            <Press
              accessibilityRole="radio"
              accessibilityLabel={`${i('头像')}${index + 1}`}
              aria-checked={form.isChosen(id)}
              onPress={() => form.onDrawnPress(id)}
              style={[styles.ring, form.isChosen(id) && styles.chosen]}
            >
              <CacheImage id={id} style={styles.avatar} color={Color.primary} />
            </Press>
          </View>
        ))}
      </View>
    </>
  ),
})

const styles = StyleSheet.create({
  upload: {
    width: 180,
    height: 180,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 90,
    backgroundColor: Color.primaryLight,
  },
  photo: { width: 180, height: 180, borderRadius: 90 },
  or: { textAlign: 'center' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 10 },
  cell: { width: '25%', alignItems: 'center' },
  ring: { borderRadius: 33, borderWidth: 3, borderColor: 'transparent' },
  chosen: { borderColor: Color.primary },
  avatar: { width: 60, height: 60, borderRadius: 30 },
})
