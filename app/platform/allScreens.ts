/** Loads the code of all screens, so that a press need not wait for it. Phones have it on the device. */
export const loadAllScreens = async () => {}
