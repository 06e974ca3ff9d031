/** So often may the misère of the day be tried. */
export const MAX_QUEST_ATTEMPTS = 3;
