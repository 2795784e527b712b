export { avatarPermissions, cameraPermissions, picPermissions, scanPermission } from './images'
export { showLocation } from './showLocation'
