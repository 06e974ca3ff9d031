import { computed } from 'mobx';
import { Bid } from '../../core/model/Bid';
import { BidReply } from '../../core/model/BidReply';
import type { Card } from '../../core/model/Card';
import { Offer } from '../../core/model/Offer';
import type { OfferChoice } from '../../core/model/OfferProvider';
import type { Player } from '../../core/model/Player';
import { RoundPhase } from '../../core/model/RoundPhase';
import { UserAction } from '../../core/model/UserAction';
import { bind } from '../../core/utils/bind';
import { prettyPrintList } from '../../core/utils/LangUtils';
import { bindWithOldValue } from '../../core/utils/ObservableUtils';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import { pluralText } from '../locale/pluralText';
import * as TextUtils from '../locale/TextUtils';
import type { Settings } from '../settings/Settings';
import { IllegalMove } from './IllegalMove';
import type { PanelConfig } from './PanelConfig';
import { printPassRound } from './printPassRound';
import type { RulesGuard } from './provider/RulesGuard';
import { UserProvider } from './provider/UserProvider';
import type { TradePanelConfig } from './TradePanelConfig';

const TRADE_PANEL = 'TRADE_PANEL';
const DROP_CONFIRM = 'DROP_CONFIRM';

/** What ends a pause in the deal: only the user's tap, or also a certain time. */
export type ConfirmDelay = Settings['confirmDelay'];

/**
 * How long the deal waits for the user's tap before it goes on by itself, in ms: first before the play of the
 * cards, then during it. 0 means that only a tap counts.
 */
const CONFIRM_DELAYS: Readonly<Record<ConfirmDelay, readonly [number, number]>> = {
  TAP: [0, 0],
  IMMEDIATE: [1000, 200],
  DELAY: [3000, 1000],
  LONG_DELAY: [5000, 3000],
};

export interface UserInputInput {
  readonly phase: RoundPhase;
  /** The seat that has to act now. */
  readonly current: Player;
  readonly userPlayer: Player;
  /** The contract. */
  readonly current_bid: Bid;
  /** The user's last bid. */
  readonly selfBid: Bid;
  readonly isHalfWhistAllowed: boolean;
  readonly isHalfWhistReply: boolean;
  /** The position of this deal in the series of all-pass deals, if everybody passes. Starts at 1. */
  readonly passRound: number;
  /** The factor for the scores of this deal if everybody passes. */
  readonly passMultiplier: number;
  /** Whether somebody other than the user has to act next: a bot or, online, maybe another person. */
  readonly isBotInControl: boolean;
  /** The cards that the user has put aside for the drop so far. */
  readonly dropCards: readonly Card[];
  readonly availableMoves: readonly Card[];
  readonly isGiveUpAllowed: boolean;
  /** The seats that have to agree to an offer. */
  readonly requiredOfferAccept: readonly Player[];
  readonly remainTricks: number;
  /** The number of tricks of each seat. */
  readonly tricks: readonly number[];
  readonly confirmDelay: ConfirmDelay;
  readonly autoMove: boolean;
  readonly guardOption?: RulesGuard;

  readonly clearDropCards: () => void;
  readonly showTradePanel: (config: TradePanelConfig) => void;
  /**
   * Lets the user choose the number of tricks to offer. `targetContract` is the number of tricks in the
   * contract.
   */
  readonly showOffersPanel: (
    choice: OfferChoice,
    targetContract: number,
    onConfirm: (total: number) => void,
  ) => void;
  /** Calls back after a tap or, if `delay` is above 0, after that many ms at the latest. */
  readonly showConfirm: (callback: () => void, delay: number) => void;
  readonly showPanel: (config: PanelConfig) => void;
  readonly hideDialog: (id: string) => void;
  readonly hasDialog: (id: string) => boolean;
  /** Skips the rest of the deal. */
  readonly skipRound: () => unknown;
  /** Called with the user's bid or contract before it counts. If the result is false, the bid is ignored. */
  readonly validateUserBid?: (bid: Bid) => Promise<boolean>;
  readonly validateUserBidPass?: () => Promise<boolean>;
  readonly validateUserOffer?: (total: number, target: Player) => Promise<boolean>;
  /** The name shown at a seat. */
  readonly playerToName: (player: Player) => string;
}

/**
 * Puts the questions of a deal to the user and turns taps into answers. It observes which question
 * `UserProvider` is waiting for, and opens the panel that belongs to it.
 */
export class UserInput {
  readonly provider: UserProvider;
  readonly #input: UserInputInput;

  constructor(input: UserInputInput) {
    this.#input = input;
    this.provider = new UserProvider(input);
    bind(
      () => this.enabledFor,
      (action) => this.#onAction(action),
    );
    bind(
      () => {
        const { phase, isBotInControl } = input;
        const isContractOpen = phase === RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED && !isBotInControl;
        return phase === RoundPhase.TRADE_START || isContractOpen;
      },
      (isBidding) => !isBidding && this.#hideTradePanel(),
    );
    bind(
      () => input.phase === RoundPhase.COMPLETE,
      (isComplete) => isComplete && this.#onComplete(),
    );
    bindWithOldValue(
      () => input.dropCards,
      (cards, previous) => this.#onDropCards(cards, previous.length),
    );
  }

  /** What the user has to decide or confirm now, for example a bid or a card. */
  get enabledFor(): UserAction {
    return this.provider.enabledFor;
  }

  @computed get isEnabledForTrade(): boolean {
    return this.enabledFor.type === 'BID' || this.enabledFor.type === 'BID_FINAL';
  }

  /** Plays a card for the seat to act. Returns an `IllegalMove` if the rules don't allow it. */
  readonly makeMove = (card: Card): IllegalMove | undefined => {
    const { availableMoves, current } = this.#input;
    if (!availableMoves.includes(card)) return new IllegalMove(card, availableMoves);
    this.provider.triggerMove({ card, owner: current });
    return undefined;
  };

  readonly makeOffer = (choice: OfferChoice): void => {
    const { showOffersPanel, current_bid, skipRound } = this.#input;
    if (choice.contracts) {
      showOffersPanel(choice, current_bid.bc, (total) => void this.#offerTotal(total, choice.target));
    } else if (choice.isGiveUp) {
      this.onGiveUp();
    } else if (choice.isSkipRound) {
      skipRound();
    } else if (choice.contract !== undefined) {
      void this.#offerTotal(choice.contract, choice.target);
    }
  };

  readonly clear = (): void => this.provider.clear();

  readonly onGiveUp = (): void => {
    const { userPlayer, showPanel } = this.#input;
    showPanel({
      id: 'GIVEUP_CONFIRM',
      get spokenHeader() {
        return LanguageTranslations.CONTRACT_GIVEUP;
      },
      left: {
        get label() {
          return LanguageTranslations.CONTRACT_GIVEUP;
        },
        callback: () => {
          // The question whether to give up may still be open although the deal has gone on.
          if (this.enabledFor.type !== 'DROP' && this.enabledFor.type !== 'BID_FINAL') return;
          this.#hideTradePanel();
          this.provider.triggerOffer(Offer.createGiveUp(userPlayer));
        },
      },
      right: {
        get label() {
          return LanguageTranslations.BUTTON_CANCEL;
        },
      },
    });
  };

  #onAction(action: UserAction): void {
    switch (action.type) {
      case 'BID':
        this.#showBidPanel();
        break;
      case 'BID_FINAL':
        this.#showContractPanel();
        break;
      case 'BID_REPLY':
        this.#showReplyPanel();
        break;
      case 'PHASE_SELECT':
        this.#showPhasePanel();
        break;
      case 'OFFER_RESPONSE':
        this.#showOfferPanel(action.offer);
        break;
      case 'CONFIRM': {
        const { phase, confirmDelay, showConfirm } = this.#input;
        const [before, during] = CONFIRM_DELAYS[confirmDelay];
        showConfirm(this.#onConfirm, phase < RoundPhase.TRADE_COMPLETE ? before : during);
      }
    }
  }

  /** Opens the bidding panel, which stays open until the user has passed or the bidding is over. */
  #showBidPanel(): void {
    const { phase, selfBid, passRound, passMultiplier } = this.#input;
    if (phase !== RoundPhase.TRADE_START || selfBid.is_pass) return;
    const numPass = printPassRound(passRound, passMultiplier);
    this.#showTradePanel(this.#onBid, () => LanguageTranslations.PANEL_BID, {
      get label() {
        const { CONTRACT_PASS, CONTRACT_PASS_CALLOUT } = LanguageTranslations;
        // The position in the series is only shown from the second all-pass deal in a row.
        return numPass === '1' ? CONTRACT_PASS_CALLOUT : TextUtils.interpolate(CONTRACT_PASS, { numPass });
      },
      callback: this.#onBidPass,
    });
  }

  #showContractPanel(): void {
    const { phase, isBotInControl, isGiveUpAllowed } = this.#input;
    if (phase !== RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED || isBotInControl) return;
    this.#showTradePanel(this.#onBidFinal, () => LanguageTranslations.PANEL_CONTRACT, {
      get label() {
        return LanguageTranslations.CONTRACT_GIVEUP;
      },
      ...(isGiveUpAllowed ? { callback: this.onGiveUp } : { isDisabled: true }),
    });
  }

  #showTradePanel(
    onGo: (bid: Bid) => void,
    question: () => string,
    passButton: TradePanelConfig['passButton'],
  ): void {
    const { hasDialog, showTradePanel } = this.#input;
    if (hasDialog(TRADE_PANEL)) return;
    const isEnabled = () => this.isEnabledForTrade;
    showTradePanel({
      get spokenHeader() {
        return question();
      },
      passButton,
      onGo,
      get isEnabled() {
        return isEnabled();
      },
    });
  }

  #hideTradePanel(): void {
    if (this.#input.hasDialog(TRADE_PANEL)) this.#input.hideDialog(TRADE_PANEL);
  }

  readonly #onBidPass = async (): Promise<void> => {
    const { validateUserBidPass, userPlayer } = this.#input;
    if (validateUserBidPass && !(await validateUserBidPass())) return;
    this.provider.triggerBid(Bid.createPass(userPlayer));
    this.#hideTradePanel();
  };

  readonly #onBid = async (bid: Bid): Promise<void> => {
    if (await this.#isBidMeant(bid)) this.provider.triggerBid(bid);
  };

  readonly #onBidFinal = async (bid: Bid): Promise<void> => {
    if (await this.#isBidMeant(bid)) this.provider.triggerBidFinal(bid);
  };

  async #isBidMeant(bid: Bid): Promise<boolean> {
    return this.#input.validateUserBid?.(bid) ?? true;
  }

  #showReplyPanel(): void {
    const { userPlayer, showPanel, isHalfWhistAllowed, isHalfWhistReply } = this.#input;
    const [key, reply] = isHalfWhistAllowed
      ? (['BUTTON_HALFWHIST', 'halfwhist'] as const)
      : isHalfWhistReply
        ? (['BUTTON_PASSCONFIRM', 'passconfirm'] as const)
        : (['BUTTON_PASS', 'pass'] as const);
    showPanel({
      id: 'TRADE_REPLY',
      get spokenHeader() {
        return LanguageTranslations.PANEL_REPLY;
      },
      left: {
        get label() {
          return LanguageTranslations[key];
        },
        callback: () => this.provider.triggerBidReply(BidReply.create(reply, userPlayer)),
      },
      right: {
        get label() {
          return LanguageTranslations.BUTTON_WHIST;
        },
        callback: () => this.provider.triggerBidReply(BidReply.create('whist', userPlayer)),
      },
    });
  }

  #showPhasePanel(): void {
    this.#input.showPanel({
      id: 'WHIST_TYPE_SELECT',
      get spokenHeader() {
        return LanguageTranslations.PANEL_WHIST_KIND;
      },
      left: {
        get label() {
          return LanguageTranslations.BUTTON_WHIST_CLOSED;
        },
        callback: () => this.provider.triggerPhaseSelect(false),
      },
      right: {
        get label() {
          return LanguageTranslations.BUTTON_WHIST_OPEN;
        },
        callback: () => this.provider.triggerPhaseSelect(true),
      },
    });
  }

  #showOfferPanel({ owner, target, contract, displayContract }: Offer): void {
    const { userPlayer, remainTricks, playerToName, showPanel } = this.#input;
    const receiver = target === userPlayer ? 'USER' : 'OTHER';
    const toText = () => {
      if (contract === 0) return LanguageTranslations[`HEADER_OFFER_TO_${receiver}_NONE`];
      if (contract === remainTricks) return LanguageTranslations[`HEADER_OFFER_TO_${receiver}_ALL`];
      return pluralText(`HEADER_OFFER_TO_${receiver}_CUSTOM`, displayContract);
    };
    const values = {
      owner: playerToName(owner),
      target: playerToName(target),
      contract: displayContract,
    };
    showPanel({
      id: 'OFFER_RESPONSE',
      get header() {
        // The text begins with the name of the player who makes the offer. If the offer is about that
        // player's own tricks, the same name follows again, so the first one is left out.
        const text = owner === target ? toText().replace(/^\$\{owner\}: /, '') : toText();
        return TextUtils.interpolate(text, values);
      },
      left: {
        get label() {
          return LanguageTranslations.BUTTON_AGREE;
        },
        callback: () => this.provider.triggerOfferResponse(true),
      },
      right: {
        get label() {
          return LanguageTranslations.BUTTON_DISAGREE;
        },
        callback: () => this.provider.triggerOfferResponse(false),
      },
    });
  }

  /**
   * Called after a tap or a delay. Does nothing if the deal has stopped waiting for the user in the meantime.
   */
  readonly #onConfirm = (): void => {
    if (this.enabledFor.type === 'CONFIRM') this.provider.triggerConfirm();
  };

  #onDropCards(cards: readonly Card[], previousCount: number): void {
    const { showPanel, hideDialog, clearDropCards } = this.#input;
    if (previousCount === 2 && cards.length < 2) hideDialog(DROP_CONFIRM);
    if (previousCount === 2 || cards.length !== 2) return;
    showPanel({
      id: DROP_CONFIRM,
      get spokenHeader() {
        return `${LanguageTranslations.LABEL_DROP}: ${prettyPrintList(cards).trim()}`;
      },
      left: {
        get label() {
          return LanguageTranslations.BUTTON_CANCEL_DROP;
        },
        callback: clearDropCards,
      },
      right: {
        get label() {
          return LanguageTranslations.BUTTON_CONTINUE;
        },
        callback: () => this.provider.triggerDrop(cards),
      },
    });
  }

  #onComplete(): void {
    this.#input.clearDropCards();
    this.provider.requestAction(UserAction.NONE);
  }

  /** Offers to end the deal with `total` tricks for the seat `target`. */
  async #offerTotal(total: number, target: Player): Promise<void> {
    const { validateUserOffer, userPlayer } = this.#input;
    if (validateUserOffer && !(await validateUserOffer(total, target))) return;
    const { remainTricks, tricks, requiredOfferAccept } = this.#input;
    const contract = total - tricks[target];
    // Cards may have been played while the user was being asked.
    if (contract < 0 || contract > remainTricks) return;
    this.provider.triggerOffer(
      new Offer({
        turn: 10 - remainTricks,
        contract,
        displayContract: total,
        target,
        owner: userPlayer,
        requiredAccept: requiredOfferAccept,
      }),
    );
  }
}
