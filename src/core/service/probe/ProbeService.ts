import type { AllPassModeImpl } from '../../model/AllPassModeImpl';
import type { Round } from '../../model/Round';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import * as StateUtils from '../../utils/StateUtils';
import { ProbeProviderAllPass } from './ProbeProviderAllPass';
import { ProbeProviderAllPassNew } from './ProbeProviderAllPassNew';
import type { Candidate, ProbeProviderBase } from './ProbeProviderBase';
import { ProbeProviderBasic } from './ProbeProviderBasic';
import { ProbeProviderClosed } from './ProbeProviderClosed';
import { ProbeProviderMisere } from './ProbeProviderMisere';

/**
 * Cards that rules of play propose for the player to move, best first. An empty place stands for a proposal that is
 * not legal; at least one is, wherever a card can be played.
 */
export function calc(round: Round, allPassMode?: AllPassModeImpl): Candidate[] {
  const state = StateUtils.copy(round);
  const candidates = chooseProvider(state, allPassMode).calc();
  return candidates.some(Boolean) ? candidates : new ProbeProviderBasic(state).calc();
}

function chooseProvider(state: RoundSnapshot, allPassMode: AllPassModeImpl | undefined): ProbeProviderBase {
  if (state.is_misere) return new ProbeProviderMisere(state);
  if (!state.is_allpass) {
    return state.is_cards_open ? new ProbeProviderBasic(state) : new ProbeProviderClosed(state);
  }
  if (!allPassMode) console.warn('WARN: allPassMode is not provided, using old probe as default');
  const isNew = allPassMode && allPassMode.type !== 'Regular' && allPassMode.isNew;
  return isNew
    ? new ProbeProviderAllPassNew(state, allPassMode.type === 'Cheat')
    : new ProbeProviderAllPass(state);
}
