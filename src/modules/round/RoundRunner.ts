import * as StateValidateUtils from '../../core/utils/StateValidateUtils';
import { RoundRun, type RoundRunnerInput } from './RoundRun';
import type { RoundStopReason } from './RoundStopReason';

/** Plays the deals of a table, one at a time. Each start creates a `RoundRun`, which plays one deal. */
export class RoundRunner {
  readonly #input: RoundRunnerInput;
  #run?: RoundRun;

  constructor(input: RoundRunnerInput) {
    this.#input = input;
  }

  /** Lays the cards out on the table and plays the deal. Rejects if the deal breaks the rules. */
  readonly start = async (): Promise<RoundStopReason> => {
    const error = StateValidateUtils.validateCreated(this.#input.round);
    if (error) throw error;
    return this.#begin(true);
  };

  /** Plays a deal whose cards already lie on the table. Like `start`, it stops the previous run. */
  readonly run = (): Promise<RoundStopReason> => this.#begin(false);

  readonly stop = (): void => this.#run?.stop();

  #begin(isOpening: boolean): Promise<RoundStopReason> {
    this.stop();
    this.#run = new RoundRun(this.#input);
    return this.#run.finish(isOpening);
  }
}
