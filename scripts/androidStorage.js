const { withGradleProperties } = require('expo/config-plugins')

/** On Android the app's store takes 6 MB unless told otherwise; conversations that stay on the phone need more. */
module.exports = config =>
  withGradleProperties(config, gradle => {
    gradle.modResults.push({ type: 'property', key: 'AsyncStorage_db_size_in_MB', value: '500' })
    return gradle
  })
