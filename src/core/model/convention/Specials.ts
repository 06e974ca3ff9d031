/**
 * Options that the lobby mentions if a table has changed them. Sets of them are stored and sent as a number
 * in which the n-th bit stands for the n-th entry, so the order must not change.
 */
export const SPECIALS = [
  'PASS_EXIT_6666',
  'PASS_EXIT_6777',
  'PASS_EXIT_6788',
  'PASS_EXIT_678678',
  'PASS_PROGRESSION_1111',
  'PASS_PROGRESSION_1222',
  'PASS_PROGRESSION_1233',
  'PASS_PROGRESSION_1234',
  'PASS_PROGRESSION_1244',
  'PASS_PROGRESSION_1248',
  'PASS_PROGRESSION_123123',
  'PASS_SHOW_TALON_TRUE',
  'PASS_SHOW_TALON_FALSE',
  'GIVE_UP_TRUE',
  'GIVE_UP_FALSE',
  'GENTLEMEN_TRUE',
  'GENTLEMEN_FALSE',
  'RESPONSIBLE_TRUE',
  'RESPONSIBLE_FALSE',
  'STALINGRAD_OFF',
  'STALINGRAD_6',
  'STALINGRAD_MIN_GAME',
  'PASS_SOFT_EXIT_TRUE',
  'PASS_SOFT_EXIT_FALSE',
  'CHECK_10_TRUE',
  'CHECK_10_FALSE',
] as const;

export type Specials = (typeof SPECIALS)[number];
