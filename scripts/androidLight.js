const { CodeGenerator, withMainApplication } = require('expo/config-plugins')

/**
 * The app has light colours alone. It says so itself once its script side runs, but Android colours the bar with its
 * three buttons before that: on a dark phone it would stay a dark strip.
 */
module.exports = config =>
  withMainApplication(config, ({ modResults, ...application }) => {
    const { contents } = CodeGenerator.mergeContents({
      src: modResults.contents,
      tag: 'kivo-light',
      anchor: /super\.onCreate\(\)/,
      newSrc:
        '    androidx.appcompat.app.AppCompatDelegate.setDefaultNightMode(androidx.appcompat.app.AppCompatDelegate.MODE_NIGHT_NO)',
      offset: 1,
      comment: '//',
    })
    return { ...application, modResults: { ...modResults, contents } }
  })
