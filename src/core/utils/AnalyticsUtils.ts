import { monotonicNow } from '../../platform/clock';
import type { Round } from '../model/Round';
import { toReadable } from './toReadable';

export interface TimingOptions {
  /** The name of what is measured, for example "BID". */
  readonly metric: string;
  readonly round?: Round;
  /** Who had to answer: "USER", "BOT" or "CHEATER" (a bot that sees all cards). */
  readonly provider?: string;
  readonly screen?: string;
}

/** Measures how long an operation takes, and returns its result. */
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

/** Measures how long an operation takes. The time goes to the console unless `setTiming` says otherwise. */
export const wrapAnalytics: Timing = (operation, options) => timing(operation, options);

export function setTiming(next: Timing): void {
  timing = next;
}
