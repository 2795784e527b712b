/** Phones distinguish presses from drags and long presses by themselves. */
export const suppressGhostClick = () => {}
