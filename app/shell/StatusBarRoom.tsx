import type { ReactNode } from 'react'

/** A phone tells by itself where its status bar is. */
export const StatusBarRoom = ({ children }: { children: ReactNode }) => children
