import { ScrollView, Text, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { IconCompanyIdentification } from '#/components/IconCompanyIdentification/IconCompanyIdentification'
import { CompanyLogo } from '#/components/JobhuntListItems/CompanyRow'
import { useFooterInset } from '#/components/Page/useFooterInset'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'
import { CodeDictionary } from '#/data/CodeDictionary'
import { briefName } from '#/data/companyName'
import { IndustryTable } from '#/data/IndustryTable'
import type { CompanyRecord } from '#contract'
import { Section } from '../shared/Section'
import { CompanySummaryStyles as styles } from './CompanySummaryStyles'

interface Props {
  company: Partial<CompanyRecord>
  onLinkPress: () => void
}

const Fact = ({ icon, text }: { icon: IconName; text: string }) =>
  text ? (
    <View style={styles.fact}>
      <Icon name={icon} size={14} color={Color.textGray} />
      <Text style={styles.factText}>{text}</Text>
    </View>
  ) : null

/** Height of the panel's strip, which would cover the last section. */
const STRIP_ROOM = 70

/** Description of a company; missing parts leave no gap. */
export const CompanyBody = ({ company, onLinkPress }: Props) => {
  const { name, description, images = [], address, addressMap, site } = company
  return (
    <ScrollView style={styles.rest} contentContainerStyle={{ paddingBottom: STRIP_ROOM + useFooterInset() }}>
      <View style={styles.head}>
        <CompanyLogo id={company.logo} size={56} />
        <View style={styles.texts}>
          <View style={styles.line}>
            <Text style={styles.name}>{briefName(company)}</Text>
            {company.status === '1' && <IconCompanyIdentification />}
          </View>
          <View style={styles.facts}>
            <Fact icon="friends" text={CodeDictionary['4001'].text(company.size)} />
            <Fact icon="company" text={IndustryTable.text(company.industry)} />
          </View>
        </View>
      </View>
      <Section title={i('公司全称')}>
        <Text style={styles.text}>{name}</Text>
      </Section>
      {!!description && (
        <Section title={i('公司简介')}>
          <Text style={styles.text}>{description}</Text>
        </Section>
      )}
      {images.length > 0 && (
        <Section title={i('公司照片')}>
          <ScrollView
            // Focusable, as the arrow keys turn the pages.
            tabIndex={0}
            role="group"
            aria-label={i('公司照片')}
            horizontal
            showsHorizontalScrollIndicator={false}
            style={styles.album}
            contentContainerStyle={styles.pictures}
          >
            {images.map(image => (
              <CacheImage key={image} id={image} style={styles.picture} color={Color.primary} />
            ))}
          </ScrollView>
        </Section>
      )}
      {!!(address || addressMap) && (
        <Section title={i('公司地址')}>
          {!!address && <Text style={styles.text}>{address}</Text>}
          {!!addressMap && <CacheImage id={addressMap} style={styles.map} color={Color.primary} />}
        </Section>
      )}
      {!!site && (
        <Section title={i('公司官网')}>
          <Press accessibilityRole="link" style={styles.site} onPress={onLinkPress}>
            <Text style={styles.siteText}>{site}</Text>
            <Icon name="right" size={18} color={Color.textGray} />
          </Press>
        </Section>
      )}
    </ScrollView>
  )
}
