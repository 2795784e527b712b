/** Sign-in forms. */
const forms = ['account', 'signIn', 'signUp']
/** Scenes above such a form during a sign-in. */
const steps = ['sms', 'password', 'region']

export const isSignInForm = (name: string) => forms.includes(name)
export const isSignInStep = (name: string) => steps.includes(name)
/** True for scenes that lead to an account, and are useless once there is one. */
export const isSignIn = (name: string) => isSignInForm(name) || isSignInStep(name)
