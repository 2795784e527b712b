// The phone's files, on this machine's disk.
const fs = require('node:fs')
const { tmpdir } = require('node:os')
const { join } = require('node:path')
const { fileURLToPath, pathToFileURL } = require('node:url')

const folder = fs.mkdtempSync(join(tmpdir(), 'kivo-disk-'))

class File {
  constructor(...parts) {
    this.uri = parts.map(part => part.uri ?? part).join('/')
    this.path = fileURLToPath(this.uri)
  }
  get exists() {
    return fs.existsSync(this.path)
  }
  bytes = async () => new Uint8Array(fs.readFileSync(this.path))
  base64 = async () => fs.readFileSync(this.path, 'base64')
  write = (content, options) => fs.writeFileSync(this.path, content, options)
  copy = to => fs.copyFileSync(this.path, to.path)
  move = to => fs.renameSync(this.path, to.path)
  delete = () => fs.rmSync(this.path)
  static async downloadFileAsync(source, to) {
    const reply = await fetch(source)
    if (!reply.ok) throw new Error(`response has status: ${reply.status}`)
    fs.writeFileSync(to.path, await reply.text())
  }
}

const photo = () => {
  const path = join(folder, 'photo.jpg')
  fs.copyFileSync(join(__dirname, '..', 'app', 'assets', 'icon.png'), path)
  return pathToFileURL(path).href
}

const place = { uri: pathToFileURL(folder).href }
class Directory {
  size = 0
  list = () => []
}

module.exports = { File, Directory, photo, Paths: { cache: place, document: place } }
