import type { Offer } from '../../core/model/Offer';
import type { IPlayerProvider } from './provider/IPlayerProvider';

interface ProviderSwitcherInput {
  readonly userProvider: IPlayerProvider;
  readonly botProvider: IPlayerProvider;
  /** Whether a bot plays the seat that has to act. */
  readonly isBotInControl: boolean;
}

/** Passes each question on to the user or to the bots, depending on who plays the seat to act. */
export class ProviderSwitcher implements IPlayerProvider {
  readonly #input: ProviderSwitcherInput;

  constructor(input: ProviderSwitcherInput) {
    this.#input = input;
  }

  get current(): IPlayerProvider {
    return this.#input.isBotInControl ? this.#input.botProvider : this.#input.userProvider;
  }

  readonly provideBid: IPlayerProvider['provideBid'] = (signal) => this.current.provideBid(signal);
  readonly provideDrop: IPlayerProvider['provideDrop'] = (signal) => this.current.provideDrop(signal);
  readonly provideBidFinal: IPlayerProvider['provideBidFinal'] = (signal) =>
    this.current.provideBidFinal(signal);
  readonly provideBidReply: IPlayerProvider['provideBidReply'] = (signal) =>
    this.current.provideBidReply(signal);
  readonly providePhaseOpen: IPlayerProvider['providePhaseOpen'] = (signal) =>
    this.current.providePhaseOpen(signal);
  readonly provideMove: IPlayerProvider['provideMove'] = (signal) => this.current.provideMove(signal);
  readonly provideConfirm: IPlayerProvider['provideConfirm'] = () => this.current.provideConfirm();
  readonly provideOfferResponse: IPlayerProvider['provideOfferResponse'] = (offer) =>
    this.current.provideOfferResponse(offer);

  /** The offers of the user and of the bots. */
  readonly offerSignal = {
    listen: (listener: (offer: Offer) => void): (() => void) => {
      const { userProvider, botProvider } = this.#input;
      const stops = [userProvider, botProvider].map(({ offerSignal }) => offerSignal.listen(listener));
      return () => {
        for (const stop of stops) stop();
      };
    },
  };
}
