import type { Offer } from '../../../core/model/Offer';
import type { RoundState } from '../../../core/model/RoundState';
import { untilAborted } from '../../../core/utils/PromiseUtils';
import type { OfferResponse } from '../provider/OfferResponse';

interface OfferProcessorInput {
  readonly round: RoundState;
  /** Asks the players to confirm what they see. The server doesn't wait for their answers. */
  readonly collectConfirms: () => Promise<unknown>;
  /** Each function asks some of the players for their votes, for example only the bots. */
  readonly provideOfferResponses: readonly ((offer: Offer) => Promise<readonly OfferResponse[]>)[];
}

/** Has the players vote on an offer. If all agree, the deal is over. Otherwise it goes on. */
export class OfferProcessor {
  readonly #input: OfferProcessorInput;

  constructor(input: OfferProcessorInput) {
    this.#input = input;
  }

  /** Returns a copy of this processor for `round`. It stops waiting and rejects when `signal` is aborted. */
  within(round: RoundState, signal: AbortSignal): OfferProcessor {
    const { collectConfirms, provideOfferResponses } = this.#input;
    return new OfferProcessor({
      round,
      collectConfirms: () => untilAborted(collectConfirms(), signal),
      provideOfferResponses: provideOfferResponses.map(
        (provide) => (offer) => untilAborted(provide(offer), signal),
      ),
    });
  }

  /** Starts the vote on a new offer, unless the players are still voting on another one. */
  readonly processNewOffer = async (offer: Offer): Promise<void> => {
    const { round } = this.#input;
    if (round.activeOffer) return;
    round.appendOffer(offer);
    await this.processActiveOffer();
  };

  readonly processActiveOffer = async (): Promise<void> => {
    const { round, collectConfirms, provideOfferResponses } = this.#input;
    const offer = round.activeOffer;
    if (!offer) return;
    if (!offer.isGiveUp) {
      const responses = await Promise.all(provideOfferResponses.map((provide) => provide(offer)));
      for (const { player, agree } of responses.flat()) round.voteOffer(player, agree);
    }
    await collectConfirms();
    round.confirmOffer();
  };
}
