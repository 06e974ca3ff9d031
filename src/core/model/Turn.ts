import { Card } from './Card';
import type { Move } from './Move';
import type { Player } from './Player';

/** One trick. */
export class Turn {
  constructor(
    /** In play order. */
    readonly moves: readonly Move[],
    /** The seat that led. */
    readonly first: Player,
    /** Taker; none while the trick is incomplete, 3 when the talon's card took it. */
    readonly take?: Player,
    /** The talon's card that rules the trick, in all-pass play with the talon shown. */
    readonly talonCard?: Card,
  ) {}

  toString(): string {
    const moves = this.moves.map(({ card, owner }) => `${Card.toString(card)}(${owner})`);
    return `[${moves.join(',')}] (take: ${this.take ?? null}; first: ${this.first})`;
  }
}
