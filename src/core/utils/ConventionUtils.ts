import type { ConventionOptions } from '../model/convention/ConventionOptions';

/** Returns only the options of a convention, without the scores that follow from it. */
export function serializeConvention(convention: ConventionOptions): ConventionOptions {
  return {
    name: convention.name,
    numPlayers: convention.numPlayers,
    pool: convention.pool,
    pass_show_talon: convention.pass_show_talon,
    pass_soft_exit: convention.pass_soft_exit,
    pass_exit_on_nonwhist: convention.pass_exit_on_nonwhist,
    pass_exit_on_lost: convention.pass_exit_on_lost,
    pass_exit: convention.pass_exit,
    pass_progression: convention.pass_progression,
    pass_amnesty: convention.pass_amnesty,
    check_10: convention.check_10,
    give_up: convention.give_up,
    gentlemen: convention.gentlemen,
    responsible: convention.responsible,
    stalingrad: convention.stalingrad,
    first_move_open: convention.first_move_open,
    halfwhist: convention.halfwhist,
  };
}
