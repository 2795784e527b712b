module.exports = api => {
  api.cache(true)
  return {
    presets: [['babel-preset-expo', { decorators: { version: '2023-11' } }]],
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  }
}
