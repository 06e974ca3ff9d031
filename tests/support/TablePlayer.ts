import type { Page } from 'playwright-core';

interface Control {
  readonly name: string;
  readonly x: number;
  readonly y: number;
  /** Whether the control is a button that can be pressed now. */
  readonly isButton: boolean;
  /** Whether the control is at the lower edge of the screen, where the user's cards are. */
  readonly isLow: boolean;
}

/** Buttons that answer the table's questions. If several are visible, the first in this list is pressed. */
const ANSWERS = [
  /^CONTINUE$/,
  /^PLAY$/,
  /^WHIST$/,
  /^OPEN$/,
  /^AGREE$/,
  /^Compute$/,
  /^Pass/,
  /^OK$/,
  /^New deal$/,
];

const isCard = ({ name }: Control): boolean => /^[♠♣♦♥]/.test(name);

/**
 * A card's suit, and whether it is in the user's own hand. If the user also plays the partner's cards, other
 * suits may be allowed there.
 */
const suitOf = ({ name, isLow }: Control): string => `${name[0]} ${isLow}`;

/** Plays the user's part of a game by touch. It only knows what is on the screen. */
export class TablePlayer {
  /** Suits that can't be played now: the app has refused a card of each. Written as by `suitOf`. */
  #refused: string[] = [];

  constructor(readonly page: Page) {}

  /** The names of the user's cards, like "♠10". */
  async hand(): Promise<readonly string[]> {
    const cards = (await this.#findControls()).filter((control) => isCard(control) && control.isLow);
    return cards.map(({ name }) => name);
  }

  /**
   * Tries to do what the table is waiting for. Returns the name of the button or card, or `undefined` if
   * nothing was pressed or the card can't be played.
   */
  async act(): Promise<string | undefined> {
    const controls = (await this.#findControls()).filter(({ isButton }) => isButton);
    for (const answer of ANSWERS) {
      const control = controls.find(({ name }) => answer.test(name));
      if (control) return this.#tap(control);
    }
    const cards = controls.filter(isCard);
    const card = cards.find((each) => !this.#refused.includes(suitOf(each)));
    if (!card) {
      this.#refused = [];
      return undefined;
    }
    await this.#tap(card);
    await this.#tap(card);
    await this.page.waitForTimeout(200);
    const isPlayed = !(await this.#findControls()).some(
      ({ name, isLow }) => name === card.name && isLow === card.isLow,
    );
    this.#refused = isPlayed ? [] : [...this.#refused, suitOf(card)];
    return isPlayed ? card.name : undefined;
  }

  async #tap({ name, x, y }: Control): Promise<string> {
    await this.page.touchscreen.tap(x, y);
    return name;
  }

  /** Finds all buttons and cards that nothing covers. */
  #findControls(): Promise<readonly Control[]> {
    return this.page.evaluate(() =>
      [...document.querySelectorAll<HTMLElement>('[role="button"], [role="img"]')].flatMap((element) => {
        const { x, y, width, height } = element.getBoundingClientRect();
        const label = element.ariaLabel ?? element.textContent.trim();
        // The labels of other players' cards begin with the player's name.
        const name = label.replace(/^.*: (?=[♠♣♦♥])/, '');
        // A point of the card that its neighbours in the hand don't cover.
        const point = /^[♠♣♦♥]/.test(name)
          ? { x: x + 12, y: y + 20 }
          : { x: x + width / 2, y: y + height / 2 };
        const top = document.elementFromPoint(point.x, point.y);
        if (!top || !(element.contains(top) || top.contains(element))) return [];
        const isButton =
          element.role === 'button' && element.tabIndex >= 0 && element.ariaDisabled !== 'true';
        return [{ name, ...point, isButton, isLow: point.y > 0.8 * innerHeight }];
      }),
    );
  }
}
