const { CodeGenerator, withMainActivity } = require('expo/config-plugins')

const forget = `\
    // Started again from the list of recent apps, Android hands over the link that opened the app the first time.
    if (savedInstanceState != null || intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0) intent.data = null`

const hear = `\
  /** A link may come before the script side hears of links: it then asks for the one that has opened the app. */
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`

const insert = (src, tag, anchor, newSrc) =>
  CodeGenerator.mergeContents({ src, tag, anchor, newSrc, offset: 1, comment: '//' }).contents

/** Each link opens once, the newest one. */
module.exports = config =>
  withMainActivity(config, ({ modResults, ...activity }) => {
    let { contents } = modResults
    contents = insert(contents, 'kivo-intent', /^import android.os.Bundle/, 'import android.content.Intent')
    contents = insert(contents, 'kivo-old-link', /override fun onCreate\(/, forget)
    contents = insert(contents, 'kivo-new-link', /^class MainActivity/, hear)
    return { ...activity, modResults: { ...modResults, contents } }
  })
