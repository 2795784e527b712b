import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Page } from '#/components/Page/Page'
import { RecruiterCard } from '#/components/RecruiterCard/RecruiterCard'

interface Props {
  title: string
  recruiter: { name?: string; companyLogo?: string; companyStatus?: string }
  /** Job title and company. */
  words: string
  /** The list. */
  children: ReactNode
}

/** Offers of another company's recruiter, below their card. */
export const OffersPage = ({ title, recruiter: { name, companyLogo, companyStatus }, words, children }: Props) => (
  <Page title={title}>
    <View style={styles.recruiter}>
      <RecruiterCard
        picture={<CacheImage id={companyLogo} style={styles.logo} />}
        name={name}
        words={words}
        certified={companyStatus === '1'}
      />
    </View>
    <View style={styles.list}>{children}</View>
  </Page>
)

const styles = StyleSheet.create({
  recruiter: { borderBottomWidth: 10, borderBottomColor: '#f6f6f6' },
  logo: { width: 70, height: 70, borderRadius: 9 },
  list: { flex: 1 },
})
