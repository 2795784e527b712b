import type { ReactNode } from 'react'

/** Phones report their status bar by themselves. */
export const StatusBarInsetProvider = ({ children }: { children: ReactNode }) => children
