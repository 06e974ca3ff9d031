/** The rest between two presses at a person's pace, in ms: a press keeps buttons quiet for a moment. */
export const PRESS_PAUSE = 450;
