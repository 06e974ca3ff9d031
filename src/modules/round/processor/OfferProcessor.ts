import type { Offer } from '../../../core/model/Offer';
import type { RoundState } from '../../../core/model/RoundState';
import { untilAborted } from '../../../core/utils/PromiseUtils';
import type { OfferResponse } from '../provider/OfferResponse';

interface OfferProcessorInput {
  readonly round: RoundState;
  /** Ends when all who must have seen what happened. */
  readonly collectConfirms: () => Promise<unknown>;
  /** Each speaks for some of the players. */
  readonly provideOfferResponses: readonly ((offer: Offer) => Promise<readonly OfferResponse[]>)[];
}

/** Puts an offer to the vote and settles it: the deal is over if all agree, and goes on if not. */
export class OfferProcessor {
  readonly #input: OfferProcessorInput;

  constructor(input: OfferProcessorInput) {
    this.#input = input;
  }

  /** The same work on one deal only; it goes no further once the signal has called it off. */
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

  /** An offer that comes while another waits for its votes counts for nothing. */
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
