/** What nobody waits for begins once the screen has been drawn. */
export const later = (work: () => unknown) => setTimeout(work, 300)
