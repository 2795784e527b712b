/** Entries of a resume with all fields. */

export const school = { school: '星河大学', degree: '0005', degreeType: '1', start: '2015', end: '2019', major: '日语' }
export const job = {
  company: '远桥贸易',
  position: '0101',
  start: '2020-01',
  end: '2021-01',
  content: '销售',
  skill: ['tag'],
}
export const itProject = {
  caseName: 'EC',
  caseDetail: '開発',
  start: '202001',
  end: '202101',
  role: ['r'],
  businessField: 'b',
  workProject: ['w'],
  developEnvironment: ['d'],
  customCategory: [],
}
export const itCompany = { company: '蓝岸网络', start: '201901', end: '202101', itProject: [itProject] }
