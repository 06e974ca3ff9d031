import type { Round } from '../../model/Round';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import * as StateUtils from '../../utils/StateUtils';
import { ProbeProviderAllPass } from './ProbeProviderAllPass';
import type { Candidate, ProbeProviderBase } from './ProbeProviderBase';
import { ProbeProviderBasic } from './ProbeProviderBasic';
import { ProbeProviderClosed } from './ProbeProviderClosed';
import { ProbeProviderForecast } from './ProbeProviderForecast';
import { ProbeProviderMisere } from './ProbeProviderMisere';

/** How a card is found in all-pass play: by simple rules, or by playing the deal on; who cheats knows all cards for that. */
export type AllPassMode = 'RULES' | 'FORECAST' | 'CHEAT';

/**
 * Cards that rules of play propose for the player to move, best first. An empty place stands for a proposal that is
 * not legal; at least one is, wherever a card can be played.
 */
export function calc(round: Round, allPassMode: AllPassMode = 'RULES'): Candidate[] {
  const state = StateUtils.copy(round);
  const candidates = chooseProvider(state, allPassMode).calc();
  return candidates.some(Boolean) ? candidates : new ProbeProviderBasic(state).calc();
}

function chooseProvider(state: RoundSnapshot, allPassMode: AllPassMode): ProbeProviderBase {
  if (state.is_misere) return new ProbeProviderMisere(state);
  if (!state.is_allpass) {
    return state.is_cards_open ? new ProbeProviderBasic(state) : new ProbeProviderClosed(state);
  }
  return allPassMode === 'RULES'
    ? new ProbeProviderAllPass(state)
    : new ProbeProviderForecast(state, allPassMode === 'CHEAT');
}
