/*
 * Builds the full set of options and scores for a named convention from shared defaults and that
 * convention's own values. `ofConvention` compares a table's options with the result, so editing a
 * value here also changes which options are reported as changed.
 */
import type { ConventionPreset } from './ConventionOptions';

/** The default options that all conventions share. */
const baseDefaults = {
  pool: 11,
  numPlayers: 3,
  pass_soft_exit: false,
  pass_exit_on_nonwhist: false,
  pass_exit_on_lost: false,
  pass_amnesty: false,
  halfwhist: false,
  first_move_open: false,
  check_10: false,
} as const satisfies Partial<ConventionPreset>;

/**
 * Without the shared keys, a preset that repeats one of them or lacks another option does not
 * compile. To let a shared option differ, move it into each preset.
 */
type Preset = Omit<ConventionPreset, keyof typeof baseDefaults>;

const sochi: Preset = {
  name: 'Sochi',
  pass_progression: 'PASS_PROGRESSION_1111',
  pass_exit: 'PASS_EXIT_6666',
  pass_show_talon: true,
  give_up: true,
  gentlemen: false,
  responsible: false,
  stalingrad: 'STALINGRAD_6',
  poolToWhist: 10,
  heapToWhist: 10,
  passoutTrickToHeap: 1,
  passoutTrickToWhist: 0,
  passoutTrickToPool: 1,
};

const rostov: Preset = {
  name: 'Rostov',
  pass_progression: 'PASS_PROGRESSION_1111',
  pass_exit: 'PASS_EXIT_6666',
  pass_show_talon: false,
  give_up: false,
  gentlemen: true,
  responsible: false,
  stalingrad: 'STALINGRAD_OFF',
  poolToWhist: 10,
  heapToWhist: 10,
  passoutTrickToHeap: 0,
  passoutTrickToWhist: 5,
  passoutTrickToPool: 1,
};

const leningrad: Preset = {
  name: 'Leningrad',
  pass_progression: 'PASS_PROGRESSION_1233',
  pass_exit: 'PASS_EXIT_6777',
  pass_show_talon: true,
  give_up: true,
  gentlemen: true,
  responsible: false,
  stalingrad: 'STALINGRAD_OFF',
  poolToWhist: 20,
  heapToWhist: 10,
  passoutTrickToHeap: 2,
  passoutTrickToWhist: 0,
  passoutTrickToPool: 2,
};

const PRESETS = { Sochi: sochi, Rostov: rostov, Leningrad: leningrad };

/**
 * Each call returns a new object. `RoundState.now` compares conventions by identity, so a deal
 * should be given one kept result.
 */
export const getPreset = (name: ConventionPreset['name']): ConventionPreset => ({
  ...baseDefaults,
  ...PRESETS[name],
});
