const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

config.transformer.minifierConfig = {
  ...config.transformer.minifierConfig,
  // The log names classes; a shortened name would tell nothing.
  keep_classnames: true,
  // Chinese and Japanese texts as they are take half the room of their escapes.
  output: { ...config.transformer.minifierConfig?.output, ascii_only: false },
}

module.exports = config
