import type { OfferSerialized } from '../object/OfferSerialized';
import { AppError } from '../utils/AppError';
import type { Player } from './Player';

interface OfferInit {
  readonly isGiveUp?: boolean;
  readonly turn: number;
  readonly contract: number;
  readonly displayContract: number;
  readonly target: Player;
  readonly owner: Player;
  readonly requiredAccept?: readonly Player[];
  readonly acceptedBy?: readonly Player[];
  readonly rejectedBy?: readonly Player[];
}

/** An offer to end the deal early, with the votes on it. It never changes: each vote creates a new one. */
export class Offer {
  readonly isGiveUp: boolean;
  /** Number of tricks that had been taken when the offer was made. */
  readonly turn: number;
  /** How many of the remaining tricks the seat `target` gets if the offer is accepted. */
  readonly contract: number;
  /**
   * How many tricks the seat `target` gets in the whole deal if the offer is accepted. Players see this
   * number.
   */
  readonly displayContract: number;
  /**
   * The seat whose tricks the offer is about: the declarer or, in all-pass play, the seat that makes the
   * offer.
   */
  readonly target: Player;
  readonly owner: Player;
  /**
   * The seats that have to agree. The seat that makes the offer (`owner`) may be among them, but doesn't
   * vote.
   */
  readonly requiredAccept: readonly Player[];
  readonly acceptedBy: readonly Player[];
  readonly rejectedBy: readonly Player[];

  constructor(init: OfferInit) {
    this.isGiveUp = init.isGiveUp ?? false;
    this.turn = init.turn;
    this.contract = init.contract;
    this.displayContract = init.displayContract;
    this.target = init.target;
    this.owner = init.owner;
    this.requiredAccept = init.requiredAccept ?? [];
    this.acceptedBy = init.acceptedBy ?? [];
    this.rejectedBy = init.rejectedBy ?? [];
  }

  static createGiveUp(player: Player): Offer {
    return new Offer({
      isGiveUp: true,
      turn: 0,
      contract: 0,
      displayContract: 0,
      target: player,
      owner: player,
    });
  }

  /** Throws if the record has an impossible seat or number of tricks. */
  static deserialize(record: OfferSerialized): Offer {
    const seats = [record.owner, record.target, record.requiredAccept, record.acceptedBy, record.rejectedBy];
    const counts = [record.turn, record.contract, record.displayContract];
    if (!seats.flat().every((seat) => isWithin(seat, 3)) || !counts.every((count) => isWithin(count, 10))) {
      throw new AppError(422, 'the record of an offer is invalid');
    }
    return new Offer(record);
  }

  serialize(): OfferSerialized {
    return {
      acceptedBy: this.acceptedBy,
      contract: this.contract,
      displayContract: this.displayContract,
      isGiveUp: this.isGiveUp,
      owner: this.owner,
      rejectedBy: this.rejectedBy,
      requiredAccept: this.requiredAccept,
      target: this.target,
      turn: this.turn,
    };
  }

  get votersList(): readonly Player[] {
    return this.requiredAccept.filter((player) => player !== this.owner);
  }

  get pendingBy(): readonly Player[] {
    return this.votersList.filter(
      (voter) => !this.acceptedBy.includes(voter) && !this.rejectedBy.includes(voter),
    );
  }

  /** Whether everybody agreed. An offer without voters, such as a give-up, is accepted from the start. */
  get isAccepted(): boolean {
    return this.acceptedBy.length === this.votersList.length;
  }

  /** Whether everybody has voted. */
  get isComplete(): boolean {
    return this.pendingBy.length === 0;
  }

  accept(player: Player): Offer {
    if (!this.pendingBy.includes(player)) return this.#refuseVote('accept', player);
    return new Offer({ ...this, acceptedBy: [...this.acceptedBy, player] });
  }

  reject(player: Player): Offer {
    if (!this.pendingBy.includes(player)) return this.#refuseVote('reject', player);
    return new Offer({ ...this, rejectedBy: [...this.rejectedBy, player] });
  }

  /** Ignores a second vote, or one from a seat that may not vote. */
  #refuseVote(vote: string, player: Player): Offer {
    console.warn(`WARN trying to ${vote} offer with player not from pending list: ${player}\n${this}`);
    return this;
  }

  toString(): string {
    return 'Offer';
  }
}

const isWithin = (value: number, highest: number): boolean =>
  Number.isInteger(value) && value >= 0 && value <= highest;
