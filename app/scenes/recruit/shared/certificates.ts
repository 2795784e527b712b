import { itcase } from '#/core/ServiceHub'

/** Fields of certificates; each one stands for all of its certificates. */
const fields = [
  ['infra', 'インフラ', ['Qualify/Infra/AWS', 'Qualify/Infra/Cisco']],
  ['salesforce', 'Salesforce資格', ['Qualify/Salesforce']],
  ['sap', 'SAP モジュール', ['Qualify/SAPModule']],
  ['oracle', 'Oracle DBA', ['Qualify/OracleDBA']],
  ['java', 'JAVA', ['Qualify/JAVA']],
  ['azure', 'Azure資格', ['Qualify/Azure']],
  ['other', 'その他', ['Qualify/Other']],
] as const

export const certificates = () =>
  Promise.all(
    fields.map(async ([key, value, groups]) => {
      const entries = await Promise.all(groups.map(group => itcase.category(group)))
      return { key, value, ids: entries.flat().map(({ categoryId }) => categoryId) }
    }),
  )
