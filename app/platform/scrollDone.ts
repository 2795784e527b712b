/** Resolves when a list that has just been mounted shows the row that it starts at: phones first lay it out, then scroll. */
export { frameDone as scrollDone } from './frameDone'
