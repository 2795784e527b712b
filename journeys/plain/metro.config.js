const { join } = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)
// Uses the project's packages.
config.watchFolders = [join(__dirname, '..', '..', 'node_modules')]

module.exports = config
