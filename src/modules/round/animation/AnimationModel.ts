import type { AnimationID } from '../../../core/model/AnimationID';
import type { Card } from '../../../core/model/Card';
import type { Player } from '../../../core/model/Player';

/** What the table can show. Each promise ends with the movement. */
interface TableAnimations {
  readonly animateStart: () => Promise<unknown>;
  readonly animateComplete: () => Promise<unknown>;
  /** To the table, or to a place of the talon. */
  readonly animateCardIn: (card: Card, fromPlayer: Player, talonIndex?: number) => Promise<unknown>;
  readonly animateCardOut: (toPlayer: Player) => Promise<unknown>;
  readonly animateDrop: (fromPlayer: Player) => Promise<unknown>;
  readonly animateBidShow: () => Promise<unknown>;
  readonly animateBidHide: () => Promise<unknown>;
}

/** Plays the changes of a deal on the table. */
export class AnimationModel {
  readonly #table: TableAnimations;

  constructor(table: TableAnimations) {
    this.#table = table;
  }

  /** Ends with the movement. */
  readonly playAnimation = async (id: AnimationID): Promise<void> => {
    const table = this.#table;
    switch (id.type) {
      case 'START':
        await table.animateStart();
        return;
      case 'COMPLETE':
        if (id.lastTurnTake !== undefined) await table.animateCardOut(id.lastTurnTake);
        await Promise.all([table.animateComplete(), table.animateBidHide()]);
        return;
      case 'TALON': {
        const highest = Math.max(...id.cards);
        await Promise.all(
          id.cards.map((card) => table.animateCardIn(card, id.fromPlayer, card < highest ? 0 : 1)),
        );
        return;
      }
      case 'CARD_IN':
        await table.animateCardIn(id.card, id.fromPlayer);
        return;
      case 'CARDS_OUT':
        await table.animateCardOut(id.toPlayer);
        return;
      case 'DROP':
        await table.animateDrop(id.fromPlayer);
        return;
      case 'BID_SHOW':
        await table.animateBidShow();
        return;
      case 'BID_HIDE':
        await table.animateBidHide();
        return;
    }
  };
}
