import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundSnapshot } from '../../core/model/RoundSnapshot';
import type { RoundState } from '../../core/model/RoundState';
import * as EvolutionOpenService from '../../core/service/evolution/EvolutionOpenService';
import * as TradeEstimateService from '../../core/service/trade/TradeEstimateService';
import { isCleanMisere } from '../../core/service/trade/TradeTools';
import * as StatePlayerUtils from '../../core/utils/StatePlayerUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { PanelConfig } from '../../modules/round/PanelConfig';
import { shareTricks, shareWithDefenders } from './SkipRoundTricks';

interface SkipRoundInput {
  readonly round: RoundState;
  /** The user has nothing left to play in this deal and may skip the rest. */
  readonly isSkipRoundEnabled: boolean;
  readonly showPanel: (config: PanelConfig) => void;
}

/**
 * Lets users skip the rest of a deal in which they have nothing left to play. The remaining tricks are shared
 * out according to an estimate.
 */
export class SkipRoundModel {
  readonly #input: SkipRoundInput;
  /** A deal that is played to its end, because the user wants to watch it or no estimate was possible. */
  #watched: RoundState | undefined;
  #skipping: Promise<void> | undefined;

  constructor(input: SkipRoundInput) {
    this.#input = input;
  }

  /** Asks the user whether to skip the rest of the deal, if possible. Resolves when the deal may go on. */
  readonly resolveRoundSkip = async (): Promise<void> => {
    const { round, isSkipRoundEnabled } = this.#input;
    if (!isSkipRoundEnabled || round === this.#watched) return;
    if ((await this.#askUser()) === 'WATCH') this.#watched = round;
    else await this.skipRound();
  };

  /**
   * Ends the deal with an estimate of the remaining tricks. If there is no estimate, the deal goes on. Calls
   * at the same time share one result.
   */
  readonly skipRound = (): Promise<void> => {
    this.#skipping ??= this.#skip().finally(() => {
      this.#skipping = undefined;
    });
    return this.#skipping;
  };

  async #skip(): Promise<void> {
    const { round, isSkipRoundEnabled } = this.#input;
    // Skipping a deal twice is no error.
    if (round.isSkipped) return;
    if (!isSkipRoundEnabled) throw new Error('skip round not enabled');
    try {
      let position: RoundSnapshot;
      let tricks: readonly number[];
      // The bots play on during the estimate. If they finish a trick, the tricks have to be estimated again.
      do {
        position = round.now;
        tricks = await this.getPlayersTricks(position);
        if (round.phase === RoundPhase.COMPLETE) return;
      } while (position.remainTricks !== round.remainTricks);
      round.setSkipRoundTricks(tricks);
    } catch (error) {
      console.warn('WARN: cannot skip the deal because its tricks could not be estimated:', error);
      this.#watched = round;
    }
  }

  /** Estimates how many of the remaining tricks each seat takes. */
  async getPlayersTricks(round: RoundSnapshot = this.#input.round.now): Promise<readonly number[]> {
    const { phase, player, remainTricks } = round;
    switch (phase) {
      case RoundPhase.WHIST_OPEN:
      case RoundPhase.WHIST_CLOSED:
      case RoundPhase.MISERE:
        return shareWithDefenders(remainTricks, player!, await estimateDeclarer(round));
      case RoundPhase.PASSOUT:
        return shareTricks(
          remainTricks,
          round.hands.map((_, seat) =>
            TradeEstimateService.getEstimatedPassContract(StatePlayerUtils.getHandCards(round, seat)),
          ),
        );
      default:
        throw new Error(`not supported phase ${RoundPhase.toString(phase)}`);
    }
  }

  #askUser(): Promise<'WATCH' | 'SKIP'> {
    return new Promise((resolve) => {
      this.#input.showPanel({
        id: 'SKIP_ROUND',
        get header() {
          return LanguageTranslations.HEADER_SKIP_ROUND;
        },
        left: {
          get label() {
            return LanguageTranslations.BUTTON_ROUND_WATCH;
          },
          callback: () => resolve('WATCH'),
        },
        right: {
          get label() {
            return LanguageTranslations.BUTTON_ROUND_SKIP;
          },
          callback: () => resolve('SKIP'),
        },
      });
    });
  }
}

async function estimateDeclarer(round: RoundSnapshot): Promise<number> {
  const isMisere = round.phase === RoundPhase.MISERE;
  if (isMisere && isCleanMisere(StatePlayerUtils.getHandCards(round, round.player!))) return 0;
  const [best] = await EvolutionOpenService.calc(round);
  if (!best) throw new Error('no result');
  return best.contract;
}
