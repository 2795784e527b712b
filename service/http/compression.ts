import { constants, createBrotliCompress, createGzip } from 'node:zlib'

/** Makes an answer shorter in the best way that its asker accepts, if there is one. */
export const chooseCompression = (accepted = '') => {
  if (/\bbr\b/.test(accepted)) {
    return { name: 'br', stream: createBrotliCompress({ params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }) }
  }
  return /\bgzip\b/.test(accepted) ? { name: 'gzip', stream: createGzip() } : undefined
}
