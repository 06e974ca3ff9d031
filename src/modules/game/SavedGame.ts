import type { Convention } from '../../core/model/Convention';
import { RoundPhase } from '../../core/model/RoundPhase';
import * as StateUtils from '../../core/utils/StateUtils';
import * as StateValidateUtils from '../../core/utils/StateValidateUtils';
import { type GameStateData, noGame } from '../persistence/data/GameStateData';
import type { GameState } from './GameState';

/** What is saved of a game. */
export function create(game: GameState): GameStateData {
  if (game.id === undefined) return noGame;
  return {
    history: game.roundHistory,
    id: game.id,
    round: game.round.isDummy ? null : StateUtils.serialize(game.round),
  };
}

/** Whether each deal obeys the rules, and each but the last has come to its end by them. */
export function isPlayable({ round, history }: GameStateData, convention: Convention): boolean {
  try {
    if (!round) return false;
    const finished = history.map((record) => StateUtils.deserialize(record, convention).now);
    const deals = [StateUtils.deserialize(round, convention).now, ...finished];
    return (
      finished.every((deal) => deal.phase === RoundPhase.COMPLETE) &&
      deals.every((deal) => !StateValidateUtils.validateCreated(deal))
    );
  } catch (error) {
    console.warn('WARN: a saved game cannot be read', error);
    return false;
  }
}
