import { constants, createBrotliCompress, createGzip } from 'node:zlib'

/** Level of Brotli, from 0 to 11: higher ones are much slower. */
const COMPRESSION_LEVEL = 5

/** Picks the best compression that the client accepts, if any. */
export const chooseCompression = (accepted = '') => {
  if (/\bbr\b/.test(accepted)) {
    return {
      name: 'br',
      stream: createBrotliCompress({ params: { [constants.BROTLI_PARAM_QUALITY]: COMPRESSION_LEVEL } }),
    }
  }
  return /\bgzip\b/.test(accepted) ? { name: 'gzip', stream: createGzip() } : undefined
}
