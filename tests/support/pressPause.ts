/** Pause between two presses, in ms. The app ignores a press that follows another one too quickly. */
export const PRESS_PAUSE = 450;
