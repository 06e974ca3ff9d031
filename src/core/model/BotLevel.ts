/** How well a bot plays. A CHEATER sees all cards. */
export type BotLevel = 'EASY' | 'NORMAL' | 'HARD' | 'CHEATER';
