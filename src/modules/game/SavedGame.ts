import { Convention } from '../../core/model/Convention';
import { getPreset } from '../../core/model/convention/ConventionConfig';
import { RoundPhase } from '../../core/model/RoundPhase';
import { serializeConvention } from '../../core/utils/ConventionUtils';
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
    convention: serializeConvention(game.convention),
  };
}

/**
 * The rules by which a saved game goes on; none when it cannot. They are those of the settings, unless its deals
 * would read otherwise by them, or not at all: then the game keeps its own.
 */
export function findConvention(data: GameStateData, settings: Convention): Convention | undefined {
  const { convention: saved } = data;
  const own = saved && new Convention({ ...getPreset(saved.name ?? 'Sochi'), ...saved });
  // These two tell who has taken a trick.
  const isReadAlike =
    !own || (own.numPlayers === settings.numPlayers && own.pass_show_talon === settings.pass_show_talon);
  if (isReadAlike && isPlayable(data, settings)) return settings;
  return own && isPlayable(data, own) ? own : undefined;
}

/** Whether each deal obeys the rules, and each but the last has come to its end by them. */
function isPlayable({ round, history }: GameStateData, convention: Convention): boolean {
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
