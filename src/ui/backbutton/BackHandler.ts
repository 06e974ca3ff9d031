/** Answers whether it has taken the press of the device's Back button. */
export type BackHandler = () => boolean;
