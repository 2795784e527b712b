const { withGradleProperties } = require('expo/config-plugins')

/** Raises the default limit of 6 MB for Android's storage, which conversations exceed. */
module.exports = config =>
  withGradleProperties(config, gradle => {
    gradle.modResults.push({ type: 'property', key: 'AsyncStorage_db_size_in_MB', value: '500' })
    return gradle
  })
