/** Handles a press of the device's Back button, and returns whether it has done something. */
export type BackHandler = () => boolean;
