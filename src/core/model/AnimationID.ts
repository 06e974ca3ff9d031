import type { Card } from './Card';
import type { Player } from './Player';

/** A step of a deal that the table animates. The game server sends the same values, by these names. */
export type AnimationID =
  | { readonly type: 'START' }
  /** The deal is over. If `lastTurnTake` is set, the last trick first moves from the table to that seat. */
  | { readonly type: 'COMPLETE'; readonly lastTurnTake?: Player }
  | { readonly type: 'TALON'; readonly cards: readonly Card[]; readonly fromPlayer: Player }
  | {
      readonly type: 'CARD_IN';
      readonly card: Card;
      readonly fromPlayer: Player;
      readonly talonIndex?: number;
    }
  | { readonly type: 'CARDS_OUT'; readonly toPlayer: Player }
  | { readonly type: 'DROP'; readonly fromPlayer: Player }
  | { readonly type: 'BID_SHOW' }
  | { readonly type: 'BID_HIDE' };

export const AnimationID = {
  START: { type: 'START' },
  BID_SHOW: { type: 'BID_SHOW' },
  BID_HIDE: { type: 'BID_HIDE' },
} as const satisfies Record<string, AnimationID>;
