const { globSync } = require('node:fs')
const { join } = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

config.transformer.minifierConfig = {
  ...config.transformer.minifierConfig,
  // The log contains class names.
  keep_classnames: true,
}

// A built app evaluates modules on first use instead of at the start; in development hot reload accesses all of them at
// once. The modules below evaluate their imports immediately, so that tabs, which load before they are opened, appear
// sooner. This would delay the first screens: the account's, the home tab and a recruiter's first tab.
const later = 'app/{components/!(PagingList),data/places,scenes/!(account|home|recruit)/*}/**/*.{ts,tsx}'
const ofScreens = globSync(later, { cwd: __dirname })
const blockList = Object.fromEntries(ofScreens.map(file => [join(__dirname, file), true]))
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = async (...build) => {
  const { transform } = await getTransformOptions(...build)
  return { transform: { ...transform, inlineRequires: !build[1].dev && { blockList } } }
}

module.exports = config
