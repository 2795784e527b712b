import { constants, createBrotliCompress, createGzip } from 'node:zlib'

/** Picks the best compression that the client accepts, if any. */
export const chooseCompression = (accepted = '') => {
  if (/\bbr\b/.test(accepted)) {
    return { name: 'br', stream: createBrotliCompress({ params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }) }
  }
  return /\bgzip\b/.test(accepted) ? { name: 'gzip', stream: createGzip() } : undefined
}
