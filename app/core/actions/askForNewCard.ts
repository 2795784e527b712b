import { i, nav, toast } from '#/core/ServiceHub'

/** Tells a recruiter whom the founder has removed from the company, and opens the form for a new business card. */
export const askForNewCard = () =>
  toast.confirm(i('提示'), i('您已离开公司，请重新填写名片。'), [i('确定')], () => nav.reset('cardV2'))
