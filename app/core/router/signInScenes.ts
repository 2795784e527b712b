/** Where a person says who they are. */
const forms = ['account', 'signIn', 'signUp']
/** What opens above such a form on the way to the account. */
const steps = ['sms', 'password', 'region']

export const isSignInForm = (name: string) => forms.includes(name)
export const isSignInStep = (name: string) => steps.includes(name)
/** Whether a scene leads to an account, and nowhere once there is one. */
export const isSignIn = (name: string) => isSignInForm(name) || isSignInStep(name)
