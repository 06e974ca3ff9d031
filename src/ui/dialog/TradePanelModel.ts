import { action, computed, computedStruct, observableRef } from 'mobx';
import { Bid } from '../../core/model/Bid';
import type { Player } from '../../core/model/Player';
import { Suit } from '../../core/model/Suit';
import { AppError } from '../../core/utils/AppError';
import { bidToString } from '../../core/utils/LangUtils';
import { isGreater, isGreaterOrCalled } from '../../core/utils/StateTradeUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { SnapPoint } from './SnapPoint';

/** In the list of contracts, misère is the one for 0 tricks. */
const MISERE = 0;
const EIGHT_NO_TRUMP = new Bid({ bc: 8, bs: Suit.NO_TRUMP });

/** Distance between two neighbouring contracts or suits on the bidding wheel, in points. */
const ITEM_SIZE = 66;

const contractList: readonly number[] = [MISERE, 6, 7, 8, 9, 10];
const suitList: readonly Suit[] = [...Suit.ALL, Suit.NO_TRUMP];

const snapPoints: readonly SnapPoint[] = contractList.flatMap((contract, i) =>
  suitList.map((suit, j) => ({ x: -ITEM_SIZE * i, y: -ITEM_SIZE * j, id: `${contract}_${suit}` })),
);

export interface TradePanelModelInput {
  /** The lowest possible bid. A pass if there is none. */
  readonly nextBid: Bid;
  /** The seat that has to act now. */
  readonly current: Player;
  readonly userPlayer: Player;
  /** The last bid of the seat that has to act now. */
  readonly currentPlayerBid: Bid;
  readonly isHapticsEnabled: boolean;
}

/** The bid that is selected in the bidding panel, and which bids are possible. */
export class TradePanelModel {
  readonly contractList = contractList;
  readonly suitList = suitList;
  /** The keys of the suits' pictures. */
  readonly suitLabelList: readonly string[] = suitList.map((suit) => `ico_suit${suit}`);
  /** The positions of the bidding wheel, one for each contract with each suit. */
  readonly snapPoints = snapPoints;

  readonly #input: TradePanelModelInput;
  @observableRef accessor selectedBid: Bid;
  #onGo: (bid: Bid) => void = () => {
    throw new Error('must be set from outside');
  };

  constructor(input: TradePanelModelInput) {
    this.#input = input;
    this.selectedBid = input.nextBid;
  }

  get nextBid(): Bid {
    return this.#input.nextBid;
  }

  get isHapticsEnabled(): boolean {
    return this.#input.isHapticsEnabled;
  }

  @computed get contractLabelList(): readonly string[] {
    return contractList.map((contract) =>
      contract === MISERE ? LanguageTranslations.CONTRACT_MISERE : String(contract),
    );
  }

  @computed get suitNameList(): readonly string[] {
    return suitList.map((suit) =>
      suit === Suit.NO_TRUMP ? LanguageTranslations.SUIT_NT : Suit.toString(suit),
    );
  }

  @computedStruct get enabledContracts(): readonly number[] {
    const { nextBid } = this;
    if (nextBid.is_pass) return [];
    const contracts = contractList.filter((contract) => contract >= nextBid.bc && contract !== MISERE);
    return this.#isMisereOpen ? [MISERE, ...contracts] : contracts;
  }

  @computedStruct get enabledSuits(): readonly Suit[] {
    const { selectedBid, nextBid } = this;
    if (selectedBid.is_misere || selectedBid.bc < nextBid.bc) return [];
    return selectedBid.bc > nextBid.bc ? suitList : suitList.filter((suit) => suit >= nextBid.bs);
  }

  @computed get isCurrentBidEnabled(): boolean {
    const { selectedBid, nextBid } = this;
    const { currentPlayerBid } = this.#input;
    if (nextBid.is_pass) return false;
    if (selectedBid.is_misere) return this.#isMisereOpen || currentPlayerBid.is_misere;
    return isGreaterOrCalled(selectedBid, nextBid) && isGreaterOrCalled(selectedBid, currentPlayerBid);
  }

  @computed get labelSimpleGo(): string {
    return this.selectedBid.is_misere
      ? LanguageTranslations.CONTRACT_MISERE
      : LanguageTranslations.CONTRACT_OK;
  }

  @computed get labelContractGo(): string {
    return bidToString(this.selectedBid) ?? '';
  }

  /** The lowest possible bid, with which the wheel begins. `undefined` unless it is the user's turn. */
  @computedStruct get nextDisplayBid(): Bid | undefined {
    const { current, userPlayer } = this.#input;
    return current === userPlayer ? this.nextBid : undefined;
  }

  /** Sets the function that is called with the bid when the user confirms it. */
  setOnGo(onGo: (bid: Bid) => void): void {
    this.#onGo = onGo;
  }

  readonly onBidChange = action((bid: Bid): void => {
    this.selectedBid = bid;
  });

  readonly onGoSelectedBid = (): void => this.#onGo(this.selectedBid);

  /** The bidding wheel has a position for each contract with each suit. So a misère also gets a suit. */
  toBid(contract: number, suit: Suit): Bid {
    return new Bid({
      bc: contract,
      bs: suit,
      is_misere: contract === MISERE,
      owner: this.#input.current,
    });
  }

  bidToId({ bc, bs }: Bid): string {
    return `${bc}_${bs}`;
  }

  idToBid(id: string): Bid {
    const [contract, suit] = id.split('_').map(Number);
    return this.toBid(contract, suit);
  }

  /** The index of a bid's position on the wheel, or -1 if it has none. */
  bidToIndex(bid: Bid): number {
    const id = this.bidToId(bid);
    return snapPoints.findIndex((point) => point.id === id);
  }

  bidToPoint(bid: Bid): SnapPoint {
    return snapPoints[Math.max(this.bidToIndex(bid), 0)];
  }

  indexToBid(index: number): Bid {
    const point = snapPoints[index];
    if (!point) throw new AppError(404, 'Some value expected but none found');
    return this.idToBid(point.id);
  }

  /**
   * Whether the player can bid misère. It must be their first bid, and eight without trump must still be
   * possible.
   */
  get #isMisereOpen(): boolean {
    const { nextBid } = this;
    const isFirstBid = !this.#input.currentPlayerBid.is_active;
    return isFirstBid && !nextBid.is_pass && !isGreater(nextBid, EIGHT_NO_TRUMP);
  }
}
