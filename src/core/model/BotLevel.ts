/** How well a bot plays; a CHEATER sees all cards. */
export type BotLevel = 'EASY' | 'NORMAL' | 'HARD' | 'CHEATER';
