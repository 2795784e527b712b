const { globSync } = require('node:fs')
const { join } = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

config.transformer.minifierConfig = {
  ...config.transformer.minifierConfig,
  // The log contains class names.
  keep_classnames: true,
  // Unescaped Chinese and Japanese texts take half the space.
  output: { ...config.transformer.minifierConfig?.output, ascii_only: false },
}

// Modules that a built app evaluates on first use instead of at the start, except those of the first screens. Hot
// reload accesses every module at once, so they are evaluated there.
const later = 'app/{components,data/places,scenes/!(account|home|recruit)/*}/**/*.{ts,tsx}'
const ofScreens = globSync(later, { cwd: __dirname })
const blockList = Object.fromEntries(ofScreens.map(file => [join(__dirname, file), true]))
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = async (...build) => {
  const { transform } = await getTransformOptions(...build)
  return { transform: { ...transform, inlineRequires: !build[1].dev && { blockList } } }
}

module.exports = config
