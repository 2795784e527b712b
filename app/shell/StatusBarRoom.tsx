import type { ReactNode } from 'react'

/** Phones report their status bar by themselves. */
export const StatusBarRoom = ({ children }: { children: ReactNode }) => children
