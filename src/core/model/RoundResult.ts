import type { Card } from './Card';
import { RefinerData } from './RefinerData';
import { RoundResultOrigin } from './RoundResultOrigin';
import type { RoundSnapshot } from './RoundSnapshot';

export interface RoundResultInit {
  readonly state: RoundSnapshot;
  readonly card: Card;
  readonly contract: number;
  readonly origin: RoundResultOrigin;
  readonly isUnsolved?: boolean;
}

/** A card that a bot considers, with the tricks to expect from it. */
export class RoundResult {
  /** The deal in which the card was judged: the real one, or a guess at the hidden cards. */
  readonly state: RoundSnapshot;
  readonly card: Card;
  readonly origin: RoundResultOrigin;
  /** Whether the solver failed. The card is then just any legal one, and `contract` must be ignored. */
  readonly isUnsolved: boolean;
  /**
   * How many of the remaining tricks the declarer is expected to take. In all-pass play, these are the tricks
   * of the seat to act, unless `state.player` names another seat. Most rules of thumb leave the number at 0.
   */
  contract: number;
  refinerData: RefinerData = RefinerData.NONE;

  constructor({ state, card, contract, origin, isUnsolved = false }: RoundResultInit) {
    this.state = state;
    this.card = card;
    this.contract = contract;
    this.origin = origin;
    this.isUnsolved = isUnsolved;
  }

  get isProbe(): boolean {
    return this.origin.type === 'PROBE';
  }

  get isProbeExplicit(): boolean {
    return this.origin.type === 'PROBE' && this.origin.isExplicit;
  }

  get isRefined(): boolean {
    return this.refinerData.type !== 'APPLIED' || this.refinerData.with.status.type === 'GOOD';
  }

  /**
   * Whether a rule about the current trick rejected the card. Bots prefer cards that were only rejected for
   * their number of tricks.
   */
  get isHardFiltered(): boolean {
    if (this.refinerData.type !== 'APPLIED') return false;
    const { status } = this.refinerData.with;
    return status.type === 'FILTERED' && status.reason > 300;
  }

  get comment(): string {
    return RoundResultOrigin.toString(this.origin);
  }

  increaseContractByOne(): void {
    this.contract++;
  }

  setRefinerData(data: RefinerData): void {
    this.refinerData = data;
  }
}
