const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins')

const { ensureToolsAvailable, getMainApplicationOrThrow } = AndroidConfig.Manifest

/** The attribution SDK has its own backup rules: without an explicit choice Android's build fails. */
module.exports = config =>
  withAndroidManifest(config, android => {
    const manifest = ensureToolsAvailable(android.modResults)
    getMainApplicationOrThrow(manifest).$['tools:replace'] = 'android:fullBackupContent,android:dataExtractionRules'
    return android
  })
