/*
 * Joins two views of the same all-pass position, card by card. `#solve` gathers what the player
 * may know, such as played cards, void suits and shown talon cards, and hands it to the solver.
 * `calc` then sorts by forecast tricks and attaches the solver's rating to each card.
 */
import { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { Suit } from '../../model/Suit';
import { roundTo } from '../../utils/NumberUtils';
import * as PlayerUtils from '../../utils/PlayerUtils';
import { forecast } from './AllPassForecast';
import { AllPassSolver } from './AllPassSolver';
import { type Candidate, ProbeProviderBase } from './ProbeProviderBase';

/**
 * Ranks the cards in an all-pass deal. `AllPassForecast` plays the deal to its end many times with each card,
 * and the one that leads to the fewest tricks comes first. `AllPassSolver` decides between equal cards.
 */
export class ProbeProviderAllPassNew extends ProbeProviderBase {
  /**
   * If set, the solver also receives all three hands and the talon.
   */
  readonly #isCheat: boolean;

  constructor(state: RoundSnapshot, isCheat: boolean) {
    super(state);
    this.#isCheat = isCheat;
  }

  calc(): Candidate[] {
    const { cardPriority, topCardPriority } = this.#solve();
    const tricks = forecast(this.state, this.#isCheat);
    // The set removes duplicates but keeps the order, with the top cards in front. As the sort
    // below is stable, this order decides between cards with equal forecasts. Every card here
    // needs an entry in `tricks` and in `cardPriority`.
    const cards = [...new Set([...topCardPriority, ...cardPriority.keys()])];
    return cards
      .sort((a, b) => tricks.get(a)! - tricks.get(b)!)
      .map((card) => {
        const priority = cardPriority.get(card)!;
        const contract = roundTo(tricks.get(card)!, 1);
        return priority.type === 'Good'
          ? this.cardToMove(card, priority.index, 'FORECAST', true, contract)
          : this.cardToMove(card, 0, 'FORECAST', false, contract);
      });
  }

  #solve(): AllPassSolver {
    const { state } = this;
    const { player0, player1, player2, talon, convention } = state;
    const outSuit = (player: Player) => Suit.ALL.filter((suit) => this.tools.isPlayerSuitOut(player, suit));
    // Turn 0 shows one talon card and turn 1 shows two. On later turns `slice` simply stops at the
    // end of the talon.
    const shownTalon = convention.pass_show_talon ? talon.slice(0, state.turn + 1) : [];
    return new AllPassSolver({
      cards: this.cards_player,
      outSuit: [outSuit(0), outSuit(1), outSuit(2)],
      movedCards: [
        ...Player.ALL.map((player) => PlayerUtils.getMovedCards(player, state, false)),
        shownTalon,
      ],
      tableCards: state.table_cards,
      moveSuit: this.moveSuit,
      numPlayers: convention.numPlayers,
      cheatDeal: this.#isCheat ? [player0, player1, player2, talon] : undefined,
    });
  }
}
