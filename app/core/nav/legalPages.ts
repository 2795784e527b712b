import { CONFIG } from '#/core/CONFIG'
import { router } from '#/core/router/router'

export type LegalPage = 'business_license' | 'hr_license' | 'license_cn' | 'license_jp' | 'privacy_cn' | 'privacy_jp'

/** Licences and terms of the operator. */
export const legalPages = {
  address: (page: LegalPage) => `${CONFIG.HOST}/static/html/${page}.html`,
  show: (page: LegalPage) => router.open('webview', { url: legalPages.address(page) }),
}
