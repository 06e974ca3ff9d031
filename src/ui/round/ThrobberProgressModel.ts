import type { Card } from '../../core/model/Card';
import { bind } from '../../core/utils/bind';

interface ThrobberProgressInput {
  /** How far the bot has got with choosing a card, from 0 to 1. */
  readonly progress: number;
  /** Whether a bot plays the seat that has to act now. */
  readonly isBotInControl: boolean;
  readonly tableCards: readonly Card[];
  /** Shows or hides the busy indicator. */
  readonly toggleThrobber: (isShown: boolean) => void;
}

/** How long a bot may think before the busy indicator appears, in ms. */
const THROBBER_DELAY = 4000;

/** Shows the busy indicator if a bot takes long to choose a card. */
export class ThrobberProgressModel {
  /** The timer that shows the busy indicator. All tables share it, because only one bot thinks at a time. */
  static #timer?: ReturnType<typeof setTimeout>;
  readonly #input: ThrobberProgressInput;

  constructor(input: ThrobberProgressInput) {
    this.#input = input;
    bind(
      () => input.progress,
      (progress) => this.#onProgress(progress),
    );
    bind(
      () => input.isBotInControl,
      () => this.stopThrobber(),
    );
    bind(
      () => input.tableCards,
      () => this.stopThrobber(),
    );
  }

  readonly stopThrobber = (): void => {
    clearTimeout(ThrobberProgressModel.#timer);
    ThrobberProgressModel.#timer = undefined;
    this.#input.toggleThrobber(false);
  };

  /**
   * Called when a bot reports how far it has got with choosing a card. `#timer` stays set after the busy
   * indicator has appeared, so that the indicator isn't shown again for the same card.
   */
  #onProgress(progress: number): void {
    const { isBotInControl, toggleThrobber } = this.#input;
    if (progress > 0 && isBotInControl) {
      ThrobberProgressModel.#timer ??= setTimeout(() => toggleThrobber(true), THROBBER_DELAY);
    }
    if (progress >= 1 || progress === 0) this.stopThrobber();
  }
}
