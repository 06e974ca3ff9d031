import type { Page } from 'playwright-core';

interface Control {
  readonly name: string;
  readonly x: number;
  readonly y: number;
  /** It can be pressed now. */
  readonly isButton: boolean;
  /** At the lower edge, as the user's hand. */
  readonly isLow: boolean;
}

/** What the user answers, by what the buttons say; the first that is on the screen is pressed. */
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

/** With open cards the user plays for two: each has to follow suit by himself. */
const suitOf = ({ name, isLow }: Control): string => `${name[0]} ${isLow}`;

/** Plays the user's part of a game with a finger, by nothing but what is on the screen. */
export class TablePlayer {
  /** The suits that were refused since the last card was played. */
  #refused: string[] = [];

  constructor(readonly page: Page) {}

  /** The user's cards. */
  async hand(): Promise<readonly string[]> {
    const cards = (await this.#findControls()).filter((control) => isCard(control) && control.isLow);
    return cards.map(({ name }) => name);
  }

  /** Does the next thing that the table waits for. Answers what was pressed or played; none while others play. */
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

  /** All buttons and cards that a finger can reach now. */
  #findControls(): Promise<readonly Control[]> {
    return this.page.evaluate(() =>
      [...document.querySelectorAll<HTMLElement>('[role="button"], [role="img"]')].flatMap((element) => {
        const { x, y, width, height } = element.getBoundingClientRect();
        const label = element.ariaLabel ?? element.textContent.trim();
        // Cards of others are told with their owner.
        const name = label.replace(/^.*: (?=[♠♣♦♥])/, '');
        // Its neighbours leave a card this part.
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
