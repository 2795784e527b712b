import { observer } from 'mobx-react-lite'
import { Children, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Color } from '#/core/theme'
import { ChatBtn } from '../sections/ChatBtn'
import { UserAttachCardV2 } from '../sections/UserAttachCardV2'
import { UserEducation } from '../sections/UserEducation'
import { UserExp } from '../sections/UserExp'
import { UserHope } from '../sections/UserHope'
import { UserVantage } from '../sections/UserVantage'
import { CandidateFrame } from '../shared/CandidateFrame'
import type { PersonV2Model } from './PersonV2Model'

const Card = ({ children }: { children: ReactNode }) => {
  const parts = Children.toArray(children)
  return parts.length ? (
    <View style={styles.card}>
      {parts.map((part, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the parts stand still
        <View key={index} style={index > 0 && styles.next}>
          {part}
        </View>
      ))}
    </View>
  ) : null
}

interface Props {
  model: PersonV2Model
  hideChatBtn?: boolean
  /** Card with name and picture. */
  children: ReactNode
}

export const OnlineResume = observer(({ model, hideChatBtn, children }: Props) => {
  const { attachType, showHope, experience, education, vantage } = model
  const file = attachType && (
    <UserAttachCardV2
      type={attachType}
      receiveAttach={model.receiveAttach}
      onClick={model.onChatPress}
      onClickDownload={model.onClickDownload}
    />
  )
  return (
    <CandidateFrame
      model={model}
      early={file && <View style={styles.page}>{file}</View>}
      button={!hideChatBtn && <ChatBtn isFirstChat={model.isFirstChat} onPress={model.onChatPress} />}
      backgroundColor={Color.lineDark}
    >
      <View style={styles.page}>
        <Card>
          {children}
          {showHope.length > 0 && <UserHope hope={showHope} />}
        </Card>
        {file}
        <Card>
          {experience.length > 0 && <UserExp expData={experience} />}
          {education.length > 0 && <UserEducation eduData={education} />}
          {vantage !== '' && <UserVantage vantage={vantage} />}
        </Card>
      </View>
    </CandidateFrame>
  )
})

const styles = StyleSheet.create({
  page: { gap: 10, padding: 10 },
  card: { padding: 16, borderRadius: 8, backgroundColor: Color.white },
  next: { marginTop: 16, paddingTop: 16, borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: Color.line },
})
