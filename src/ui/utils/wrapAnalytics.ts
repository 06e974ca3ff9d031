import { RoundPhase } from '../../core/model/RoundPhase';
import type { Timing, TimingOptions } from '../../core/utils/AnalyticsUtils';
import { serialize } from '../../core/utils/roundRecord';
import { toReadable } from '../../core/utils/toReadable';
import { crashReporter } from '../../platform/crashReporter';
import { logEvent } from '../../platform/eventLog';
import { trace } from '../../platform/trace';

/**
 * Records a step of the app, such as a bid or a change of screen. Crash reports then contain the last step
 * and its deal, and the browser's performance timeline has a mark for each completed step.
 */
export const wrapAnalytics: Timing = async (operation, options) => {
  const { metric, provider, round } = options;
  const name = provider ? `${metric}_${provider}` : metric;
  crashReporter().log(name);
  if (round) crashReporter().setAttribute('round', JSON.stringify(serialize(round)));
  const value = await operation;
  leaveTrace(name, options);
  return value;
};

function leaveTrace(name: string, { metric, round, screen }: TimingOptions): void {
  const attributes = {
    ...(round && { turn_num: String(round.turn), phase: RoundPhase.toString(round.phase) }),
    ...(screen && { screen }),
  };
  try {
    console.log(`[A] ${metric} - ${trace(name, attributes)} ${toReadable(attributes)}`);
  } catch (error) {
    logEvent('analytics_error', { error: String(error) });
  }
}
