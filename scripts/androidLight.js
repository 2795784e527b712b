const { CodeGenerator, withMainApplication } = require('expo/config-plugins')

/**
 * Forces light mode before Android colours the navigation bar. The app's own setting comes too late: dark phones would
 * show a dark strip.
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
