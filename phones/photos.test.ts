const library: { name: string; content: Buffer }[] = []
/** Takes in what is there when it is asked, and only what its ending says. */
jest.mock('expo-media-library', () => ({
  requestPermissionsAsync: async () => ({ granted: true }),
  Asset: {
    create: async (uri: string) => {
      const { readFileSync } = require('node:fs')
      const content: Buffer = readFileSync(new URL(uri))
      if (uri.endsWith('.jpg') !== (content[0] === 0xff)) throw new Error('error 3302')
      library.push({ name: uri, content })
    },
  },
}))

test('a saved picture comes into the library whole, whatever its copy is called', async () => {
  const { photos } = require('#/platform/photos')
  const picture = Buffer.from('\x89PNG a picture', 'latin1')
  const { File, Paths } = require('./disk')
  const copy = new File(Paths.cache, 'a1.png')
  await copy.write(Buffer.concat([Buffer.from([0xff, 0xd8, 0xff]), picture]))
  for (const saved of [`data:image/png;base64,${picture.toString('base64')}`, copy.path]) {
    library.length = 0
    expect(await photos.save(saved)).toBe(true)
    expect(library.map(({ content }) => content.includes(picture))).toEqual([true])
  }
})
