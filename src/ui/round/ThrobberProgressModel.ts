import type { Card } from '../../core/model/Card';
import { bind } from '../../core/utils/bind';

interface ThrobberProgressInput {
  /** Of the bot that chooses a card: 0 when it begins, 1 when it is done. */
  readonly progress: number;
  /** A bot plays the seat to act. */
  readonly isBotInControl: boolean;
  readonly tableCards: readonly Card[];
  /** Shows the busy sign, or hides it. */
  readonly toggleThrobber: (isShown: boolean) => void;
}

/** So long a bot may think without a sign, in ms. */
const THROBBER_DELAY = 4000;

/** Shows that the game is busy when a bot takes long to choose its card. */
export class ThrobberProgressModel {
  /** One for the whole app: only one bot thinks at a time. */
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

  /** A timer that has run out keeps its place: a search shows the sign once. */
  #onProgress(progress: number): void {
    const { isBotInControl, toggleThrobber } = this.#input;
    if (progress > 0 && isBotInControl) {
      ThrobberProgressModel.#timer ??= setTimeout(() => toggleThrobber(true), THROBBER_DELAY);
    }
    if (progress >= 1 || progress === 0) this.stopThrobber();
  }
}
