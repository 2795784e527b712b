export { avatarPermissions, cameraPermissions, picPermissions } from './images'
export { showLocation } from './showLocation'
