const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

// The log names classes; a shortened name would tell nothing.
config.transformer.minifierConfig = { ...config.transformer.minifierConfig, keep_classnames: true }

module.exports = config
