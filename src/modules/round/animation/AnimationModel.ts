import type { AnimationID } from '../../../core/model/AnimationID';
import type { Card } from '../../../core/model/Card';
import type { Player } from '../../../core/model/Player';

/** The animations of the card table. Each promise resolves when the animation is over. */
interface TableAnimations {
  readonly animateStart: () => Promise<unknown>;
  readonly animateComplete: () => Promise<unknown>;
  /** Moves a card to the current trick or, with `talonIndex`, to one of the talon's two places. */
  readonly animateCardIn: (card: Card, fromPlayer: Player, talonIndex?: number) => Promise<unknown>;
  readonly animateCardOut: (toPlayer: Player) => Promise<unknown>;
  readonly animateDrop: (fromPlayer: Player) => Promise<unknown>;
  readonly animateBidShow: () => Promise<unknown>;
  readonly animateBidHide: () => Promise<unknown>;
}

/** Plays the steps of a deal as animations of the card table. */
export class AnimationModel {
  readonly #table: TableAnimations;

  constructor(table: TableAnimations) {
    this.#table = table;
  }

  /** Resolves when the animation is over. */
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
