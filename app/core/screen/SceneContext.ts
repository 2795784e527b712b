import { createContext } from 'react'

/** Key of the scene that shows a screen; one screen may serve two scenes. */
export const SceneContext = createContext('')
