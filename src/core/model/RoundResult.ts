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

/** A card that a bot may play, as judged in one position. */
export class RoundResult {
  /** Where it was judged: the deal itself or one of its possible layouts. */
  readonly state: RoundSnapshot;
  readonly card: Card;
  readonly origin: RoundResultOrigin;
  /** The solver gave no answer: the card is merely legal, and `contract` counts nowhere. */
  readonly isUnsolved: boolean;
  /** The tricks that the judgement gives the card. */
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

  /** Turned down for the cards on the table, which no other result outweighs. */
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
