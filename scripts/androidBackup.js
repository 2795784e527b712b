const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins')

const { ensureToolsAvailable, getMainApplicationOrThrow } = AndroidConfig.Manifest

/** The attribution service brings backup rules of its own; without a word on whose hold, Android's build refuses both. */
module.exports = config =>
  withAndroidManifest(config, android => {
    const manifest = ensureToolsAvailable(android.modResults)
    getMainApplicationOrThrow(manifest).$['tools:replace'] = 'android:fullBackupContent,android:dataExtractionRules'
    return android
  })
