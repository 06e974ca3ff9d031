import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { Player } from './Player';
import type { Round } from './Round';
import { RoundPhase } from './RoundPhase';
import type { UserAction } from './UserAction';

export interface OfferProviderInput {
  readonly round: Round;
  /** The user's seat, or 3 if the user sits out this deal. */
  readonly userPlayer: Player;
  readonly isGiveUpEnabled: boolean;
  readonly isSkipRoundEnabled: boolean;
  /** What the deal is waiting for the user to do. */
  readonly userEnabledFor: UserAction;
}

/** One row in the list of possible offers. Its title is a getter, so it follows a change of language. */
export interface OfferChoice {
  readonly title: string;
  readonly target: Player;
  /** How many tricks the seat `target` gets in the whole deal if the offer is accepted. */
  readonly contract?: number;
  /** The numbers of tricks that the user can choose from. If this is set, `contract` is `undefined`. */
  readonly contracts?: readonly number[];
  readonly isGiveUp?: boolean;
  /**
   * Marks the only entry that isn't an offer: it skips the rest of the deal. The app then estimates how many
   * of the remaining tricks each seat gets.
   */
  readonly isSkipRound?: boolean;
}

const ACTIONS: readonly UserAction['type'][] = ['MOVE', 'DROP', 'BID_FINAL'];

/** Lists the offers that the user can make at this moment. */
export class OfferProvider {
  constructor(private readonly table: OfferProviderInput) {}

  /** The seat whose tricks an offer is about: the declarer or, in all-pass play, the user. */
  get target(): Player {
    const { round, userPlayer } = this.table;
    return round.phase === RoundPhase.PASSOUT ? userPlayer : (round.player ?? userPlayer);
  }

  get isMe(): boolean {
    return this.target === this.table.userPlayer;
  }

  get takeAll(): OfferChoice {
    return this.#total(this.#highest, () =>
      this.isMe ? LanguageTranslations.OFFER_ME_TAKE_ALL : LanguageTranslations.OFFER_YOU_TAKE_ALL,
    );
  }

  get takeNone(): OfferChoice {
    return this.#total(this.#taken, () =>
      this.isMe ? LanguageTranslations.OFFER_ME_TAKE_NONE : LanguageTranslations.OFFER_YOU_TAKE_NONE,
    );
  }

  /** An offer by which the declarer makes exactly the contract. `undefined` if that is no longer possible. */
  get takeMyGame(): OfferChoice | undefined {
    const tricks = this.table.round.current_bid.bc;
    if (tricks < this.#taken || tricks > this.#highest) return undefined;
    return this.#total(tricks, () =>
      TextUtils.interpolate(
        this.isMe ? LanguageTranslations.OFFER_ME_TAKE_MYGAME : LanguageTranslations.OFFER_YOU_TAKE_MYGAME,
        { tricks },
      ),
    );
  }

  get customList(): OfferChoice {
    const { isMe } = this;
    return {
      get title() {
        return isMe ? LanguageTranslations.OFFER_ME_TAKE_CUSTOM : LanguageTranslations.OFFER_YOU_TAKE_CUSTOM;
      },
      target: this.target,
      contracts: Array.from({ length: this.table.round.remainTricks + 1 }, (_, more) => this.#taken + more),
    };
  }

  get giveUp(): OfferChoice | undefined {
    const { round, userPlayer, isGiveUpEnabled } = this.table;
    if (!isGiveUpEnabled || round.current !== userPlayer) return undefined;
    return {
      get title() {
        return LanguageTranslations.OFFER_ME_GIVE_UP;
      },
      target: userPlayer,
      isGiveUp: true,
    };
  }

  get skipRound(): OfferChoice | undefined {
    if (!this.table.isSkipRoundEnabled) return undefined;
    return {
      get title() {
        return LanguageTranslations.OFFER_SKIP_ROUND;
      },
      target: this.table.userPlayer,
      isSkipRound: true,
    };
  }

  get offers(): readonly OfferChoice[] {
    return this.#choices().filter((choice) => choice !== undefined);
  }

  #choices(): readonly (OfferChoice | undefined)[] {
    const { round, userPlayer, userEnabledFor } = this.table;
    const isOut = userPlayer === Player.TALON;
    const isSettling = round.acceptedOffer !== undefined || round.activeOffer !== undefined;
    if (round.isDummy || isOut || isSettling || !ACTIONS.includes(userEnabledFor.type)) {
      return isOut || userEnabledFor.type !== 'MOVE' ? [this.skipRound] : [];
    }
    switch (round.phase) {
      case RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED:
      case RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED:
        return [this.giveUp];
      case RoundPhase.WHIST_OPEN:
      case RoundPhase.WHIST_CLOSED:
        return [this.takeAll, this.takeMyGame, this.customList, this.skipRound];
      case RoundPhase.MISERE:
        return [this.takeNone, this.customList, this.skipRound];
      case RoundPhase.PASSOUT:
        return [this.takeAll, this.skipRound];
      default:
        return [];
    }
  }

  /** Number of tricks that the seat `target` has taken so far. */
  get #taken(): number {
    return this.table.round.tricks[this.target];
  }

  get #highest(): number {
    return this.#taken + this.table.round.remainTricks;
  }

  #total(contract: number, title: () => string): OfferChoice {
    return {
      get title() {
        return title();
      },
      target: this.target,
      contract,
    };
  }
}
