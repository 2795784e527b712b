const { AndroidConfig, withGradleProperties } = require('expo/config-plugins')

/** Raises the default limit of 6 MB for Android's storage, which conversations exceed. */
module.exports = config =>
  withGradleProperties(config, ({ modResults, ...gradle }) => {
    const { updateAndroidBuildProperty } = AndroidConfig.BuildProperties
    return { ...gradle, modResults: updateAndroidBuildProperty(modResults, 'AsyncStorage_db_size_in_MB', '500') }
  })
