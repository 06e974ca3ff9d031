import { Card } from './Card';
import type { Move } from './Move';
import type { Player } from './Player';

/** One trick, complete or in progress. */
export class Turn {
  constructor(
    /** The cards of the trick in the order played, each with the seat that played it. */
    readonly moves: readonly Move[],
    /** The seat that led the trick. */
    readonly first: Player,
    /**
     * The seat that took the trick, or 3 if the talon card did. `undefined` while the trick is incomplete.
     */
    readonly take?: Player,
    /**
     * The talon card whose suit the trick follows. Only set for the first two tricks of an all-pass deal, and
     * only if the convention has the talon turned up.
     */
    readonly talonCard?: Card,
  ) {}

  toString(): string {
    const moves = this.moves.map(({ card, owner }) => `${Card.toString(card)}(${owner})`);
    return `[${moves.join(',')}] (take: ${this.take ?? null}; first: ${this.first})`;
  }
}
