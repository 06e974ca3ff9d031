import { monotonicNow } from '../../platform/clock';
import type { Round } from '../model/Round';
import { toReadable } from './toReadable';

export interface TimingOptions {
  /** What is timed, as in "BID". */
  readonly metric: string;
  readonly round?: Round;
  /** Who answered: "USER", "BOT" or "CHEATER". */
  readonly provider?: string;
  readonly screen?: string;
}

/** Times an operation and passes its outcome through. */
export type Timing = <T>(operation: Promise<T>, options: TimingOptions) => Promise<T>;

const DIM_MAGENTA = '\u001b[2;35m';
const RESET = '\u001b[0m';

const trace: Timing = async (operation, { metric, round, provider, screen }) => {
  const start = monotonicNow();
  const value = await operation;
  const turn = round && provider ? { turn_num: round.turn, phase: round.phase, provider } : {};
  const record = { time: Math.round(monotonicNow() - start), ...turn, screen };
  console.log(`${DIM_MAGENTA}[A] ${metric} ${toReadable(record)}${RESET}`);
  return value;
};

let timing = trace;

/** Times an operation by the console, until the app sets a better stopwatch. */
export const wrapAnalytics: Timing = (operation, options) => timing(operation, options);

export function setTiming(next: Timing): void {
  timing = next;
}
