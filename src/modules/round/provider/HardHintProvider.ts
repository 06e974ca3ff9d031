import type { Offer } from '../../../core/model/Offer';
import type { Player } from '../../../core/model/Player';
import { RoundPhase } from '../../../core/model/RoundPhase';
import type { CheatHintProvider } from './CheatHintProvider';
import type { HintProvider } from './HintProvider';
import type { IHintProvider } from './IHintProvider';

interface HardHintProviderInput {
  readonly hintProvider: HintProvider;
  readonly cheatProvider: CheatHintProvider;
}

/** Number of tricks at the start of a deal that the bot plays without knowing the hidden cards. */
const HONEST_TRICKS = 3;

/**
 * Decides for HARD bots. They see all cards for some of their decisions:
 *
 * - for bids, the drop and the contract in two deals out of three
 * - for replies to a contract, the choice of open or closed whist, and votes on offers
 * - for the cards they play from the fourth trick on
 */
export class HardHintProvider implements IHintProvider {
  readonly #input: HardHintProviderInput;

  constructor(input: HardHintProviderInput) {
    this.#input = input;
  }

  get actualProvider(): IHintProvider {
    const { hintProvider, cheatProvider } = this.#input;
    const { phase, roundNum, turn } = hintProvider.round;
    const isHonest = phase < RoundPhase.TRADE_COMPLETE ? roundNum % 3 === 1 : turn < HONEST_TRICKS;
    return isHonest ? hintProvider : cheatProvider;
  }

  readonly provideBid = (signal?: AbortSignal) => this.actualProvider.provideBid(signal);
  readonly provideDrop = (signal?: AbortSignal) => this.actualProvider.provideDrop(signal);
  readonly provideBidFinal = (signal?: AbortSignal) => this.actualProvider.provideBidFinal(signal);
  readonly provideMove = (signal?: AbortSignal) => this.actualProvider.provideMove(signal);
  readonly provideBidReply = (signal?: AbortSignal) => this.#input.cheatProvider.provideBidReply(signal);
  readonly providePhaseOpen = () => this.#input.cheatProvider.providePhaseOpen();
  readonly provideOfferResponse = (player: Player, offer: Offer) =>
    this.#input.cheatProvider.provideOfferResponse(player, offer);
}
