const { globSync } = require('node:fs')
const { join } = require('node:path')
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
// What screens are made of is evaluated with them: the tabs, which load before they are opened, then show the sooner.
// Before the first screens, those of the account, the home tab and a recruiter's first tab, nothing has time for that.
const later = 'app/{components,data/places,scenes/!(account|home|recruit)/*}/**/*.{ts,tsx}'
const ofScreens = globSync(later, { cwd: __dirname })
const blockList = Object.fromEntries(ofScreens.map(file => [join(__dirname, file), true]))
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = async (...build) => {
  const { transform } = await getTransformOptions(...build)
  return { transform: { ...transform, inlineRequires: !build[1].dev && { blockList } } }
}

module.exports = config
