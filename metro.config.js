const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

config.transformer.minifierConfig = {
  ...config.transformer.minifierConfig,
  // The log names classes; a shortened name would tell nothing.
  keep_classnames: true,
  // Chinese and Japanese texts as they are take half the room of their escapes.
  output: { ...config.transformer.minifierConfig?.output, ascii_only: false },
}

// A built app evaluates a module when it is first used, not when it starts. Hot reload looks into every module at once.
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = async (...build) => {
  const { transform } = await getTransformOptions(...build)
  return { transform: { ...transform, inlineRequires: !build[1].dev } }
}

module.exports = config
