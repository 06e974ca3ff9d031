import * as StateValidateUtils from '../../core/utils/StateValidateUtils';
import { RoundRun, type RoundRunnerInput } from './RoundRun';
import type { RoundStopReason } from './RoundStopReason';

/** Plays deals, one at a time: each run is bound to the deal that it was started for. */
export class RoundRunner {
  readonly #input: RoundRunnerInput;
  #run?: RoundRun;

  constructor(input: RoundRunnerInput) {
    this.#input = input;
  }

  /** Lays the deal out on the table and plays it from where it stands. Refuses one that cannot be. */
  readonly start = async (): Promise<RoundStopReason> => {
    const error = StateValidateUtils.validateCreated(this.#input.round);
    if (error) throw error;
    return this.#begin(true);
  };

  /** Plays the deal from where it stands. A run that is under way ends. */
  readonly run = (): Promise<RoundStopReason> => this.#begin(false);

  readonly stop = (): void => this.#run?.stop();

  #begin(isOpening: boolean): Promise<RoundStopReason> {
    this.stop();
    this.#run = new RoundRun(this.#input);
    return this.#run.finish(isOpening);
  }
}
