/** What begins as a press and becomes a drag or a hold is no press; a phone knows that by itself. */
export const suppressGhostClick = () => {}
