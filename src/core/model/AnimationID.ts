import type { Card } from './Card';
import type { Player } from './Player';

/** A change on the table that takes time. The server names them in the same way and order. */
export type AnimationID =
  | { readonly type: 'START' }
  /** The trick still on the table goes to its taker first. */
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
