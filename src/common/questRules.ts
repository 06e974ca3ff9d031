/** How often a user may try the misère of the day. */
export const MAX_QUEST_ATTEMPTS = 3;
