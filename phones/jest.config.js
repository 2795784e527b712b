const { join } = require('node:path')
const units = require('../jest.config')

/** The whole app on the modules of a phone, against a real local service. */
const phone = os => ({
  ...units,
  preset: `jest-expo/${os}`,
  displayName: os,
  rootDir: join(__dirname, '..'),
  roots: ['<rootDir>/phones'],
  resolver: 'react-native-reanimated/jest/resolver',
  setupFiles: ['<rootDir>/phones/setup.js'],
})

module.exports = { projects: [phone('ios'), phone('android')], testTimeout: 300000 }
