/*
 * Describes the options of a convention as JSON. The table of fields feeds the record and the
 * record feeds the type, so an option added to the table reaches both the reader and the compiler.
 * Since all fields are optional, a text may give just some of them.
 */
import type { ConventionName } from '../../core/model/ConventionName';
import { PASS_EXITS, PASS_PROGRESSIONS, STALINGRADS } from '../../core/model/convention/ConventionOptions';
import type { ValueOf } from '../json/JsonType';
import { bool, int, oneOf, text } from '../json/kinds';
import { optional, record } from '../json/record';

/** The options of a convention. `ConventionOptions` explains them. */
export const conventionFields = {
  check_10: optional(bool),
  first_move_open: optional(bool),
  gentlemen: optional(bool),
  give_up: optional(bool),
  halfwhist: optional(bool),
  name: optional(oneOf<ConventionName>(text, ['Sochi', 'Leningrad', 'Rostov'])),
  numPlayers: optional(oneOf<number>(int, [2, 3, 4])),
  pass_amnesty: optional(bool),
  pass_exit: optional(oneOf(text, PASS_EXITS)),
  pass_exit_on_lost: optional(bool),
  pass_exit_on_nonwhist: optional(bool),
  pass_progression: optional(oneOf(text, PASS_PROGRESSIONS)),
  pass_show_talon: optional(bool),
  pass_soft_exit: optional(bool),
  pool: optional(int),
  responsible: optional(bool),
  stalingrad: optional(oneOf(text, STALINGRADS)),
} as const;

/**
 * Checks each option on its own: a `numPlayers` of 5 is refused, for example.
 */
export const ConventionData = record(conventionFields);
export type ConventionData = ValueOf<typeof ConventionData>;
