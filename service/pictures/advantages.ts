import { textToPath } from './textToPath.ts'

const advantages = [
  ['认证标识', '求职者一眼看出公司真实存在'],
  ['更多简历', '认证公司的职位能收到更多投递'],
  ['成员管理', '由创建者管理公司的招聘者'],
  ['更受信任', '沟通时显示认证标识，回复更快'],
] as const

/** Benefits of a certified company. */
export const advantagesSvg = () => {
  const rows = advantages.map(([title, text], index) => {
    const y = 210 + index * 190
    return `<rect x="40" y="${y}" width="670" height="160" rx="20" fill="#fff"/><circle cx="120" cy="${y + 80}" r="40" fill="#38c1b9"/><path d="M102 ${y + 80}l13 13 24-27" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"/><path fill="#333" d="${textToPath(title, 190, y + 72, 36, true)}"/><path fill="#767676" d="${textToPath(text, 190, y + 120, 28)}"/>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="1000" viewBox="0 0 750 1000"><rect width="750" height="1000" rx="28" fill="#e8f8f8"/><path fill="#0a7d74" d="${textToPath('完成企业认证的好处', 130, 130, 54, true)}"/>${rows.join('')}</svg>`
}
