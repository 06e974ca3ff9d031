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

/** A proposal to settle the rest of a deal, with its votes. A vote gives a new offer. */
export class Offer {
  readonly isGiveUp: boolean;
  /** Tricks played when the offer was made. */
  readonly turn: number;
  /** Tricks that the target takes from now to the end of the deal. */
  readonly contract: number;
  /** The target's tricks of the whole deal, as the texts show them. */
  readonly displayContract: number;
  readonly target: Player;
  readonly owner: Player;
  /** Whose consent the offer needs; the owner does not vote. */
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

  /** Refuses a record with a seat or a count that no deal has. */
  static deserialize(record: OfferSerialized): Offer {
    const seats = [record.owner, record.target, record.requiredAccept, record.acceptedBy, record.rejectedBy];
    const counts = [record.turn, record.contract, record.displayContract];
    if (!seats.flat().every((seat) => isWithin(seat, 3)) || !counts.every((count) => isWithin(count, 10))) {
      throw new AppError(422, 'the record of an offer is broken');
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

  /** An offer without voters, such as a give-up, is accepted at once. */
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

  /** A vote is final, and only voters vote. */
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
