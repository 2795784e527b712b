const { CodeGenerator, withMainActivity } = require('expo/config-plugins')

const forget = `\
    // When restarted from the list of recent apps, Android passes the link of the first start again.
    if (savedInstanceState != null || intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0) intent.data = null`

const hear = `\
  /** A link may arrive before the JavaScript side listens: it then reads the intent. */
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`

const insert = (src, tag, anchor, newSrc) =>
  CodeGenerator.mergeContents({ src, tag, anchor, newSrc, offset: 1, comment: '//' }).contents

/** Makes each deep link open once. */
module.exports = config =>
  withMainActivity(config, ({ modResults, ...activity }) => {
    let { contents } = modResults
    contents = insert(contents, 'kivo-intent', /^import android.os.Bundle/, 'import android.content.Intent')
    contents = insert(contents, 'kivo-old-link', /override fun onCreate\(/, forget)
    contents = insert(contents, 'kivo-new-link', /^class MainActivity/, hear)
    return { ...activity, modResults: { ...modResults, contents } }
  })
