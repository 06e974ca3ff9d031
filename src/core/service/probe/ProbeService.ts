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
 * Returns the cards that rules of thumb propose for the current player, best first. Illegal proposals are
 * `undefined`, but there is always a legal one if the player can play a card at all.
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
