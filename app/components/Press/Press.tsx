export { Press } from '#/platform/press'
