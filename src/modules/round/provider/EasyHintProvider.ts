import { AllPassModeImpl } from '../../../core/model/AllPassModeImpl';
import type { Offer } from '../../../core/model/Offer';
import type { Player } from '../../../core/model/Player';
import * as ProbeService from '../../../core/service/probe/ProbeService';
import type { BidEstimate } from '../../../core/service/trade/BidEstimate';
import type { HintProvider } from './HintProvider';
import type { IHintProvider } from './IHintProvider';
import type { MoveHint } from './MoveHint';

interface EasyHintProviderInput {
  readonly hintProvider: HintProvider;
}

/** Decides for EASY bots. They bid by the value of their hand alone and play cards by rules of thumb. */
export class EasyHintProvider implements IHintProvider {
  readonly #provider: HintProvider;

  constructor({ hintProvider }: EasyHintProviderInput) {
    this.#provider = hintProvider;
  }

  readonly provideBid = () => this.#provider.estimateBid();
  readonly provideDrop = () => this.#provider.provideDrop();
  readonly provideBidReply = () => this.#provider.estimateBidReply(true);
  readonly providePhaseOpen = () => this.#provider.providePhaseOpen();
  readonly provideOfferResponse = (player: Player, offer: Offer) =>
    this.#provider.provideOfferResponse(player, offer);

  readonly provideBidFinal = async (signal?: AbortSignal): Promise<BidEstimate> => {
    const estimate = await this.#provider.estimateBidFinal();
    return estimate.isGiveUp ? this.#provider.provideBidFinal(signal) : estimate;
  };

  readonly provideMove = async (): Promise<MoveHint> => {
    const { round, guard } = this.#provider;
    const { forceMove: forced } = guard;
    if (forced) return { forced, suggested: forced, comment: 'forced move' };
    const position = round.now;
    const probe = ProbeService.calc(position, AllPassModeImpl.Regular);
    const card = probe.find((result) => result !== undefined)?.card ?? position.availableMoves[0];
    if (card === undefined) throw new Error('no result returned');
    const suggested = { card, owner: position.current };
    return { probe, suggested, comment: 'easy always returns probe' };
  };
}
