import { createContext } from 'react'

/** The key of the scene in which a screen is shown; one screen may serve two scenes. */
export const SceneContext = createContext('')
