const { projects, testTimeout } = require('../jest.config')

/** The same phones, but Yoga lays out what the app draws, as it does on a device. */
const laidOut = phone => ({
  ...phone,
  roots: ['<rootDir>/phones/layout'],
  testPathIgnorePatterns: [],
  testEnvironment: '<rootDir>/phones/layout/environment.js',
  moduleNameMapper: { ...phone.moduleNameMapper, MockNativeMethods$: '<rootDir>/phones/layout/nativeMethods.js' },
  setupFiles: [...phone.setupFiles, '<rootDir>/phones/layout/setup.js'],
})

module.exports = { projects: projects.map(laidOut), testTimeout }
