import type { Page } from 'playwright-core';

interface Trick {
  /** The cards in the order in which they were played, each like "WEST: ♣A". */
  readonly cards: readonly string[];
  readonly taker: string;
}

/** Reads the tricks of a deal from the announcements for screen readers. */
export async function hearTricks(page: Page): Promise<readonly Trick[]> {
  const lines = await page.getByRole('log', { name: 'The play' }).locator('p').allTextContents();
  const tricks: Trick[] = [];
  let cards: string[] = [];
  // If the user tries a wrong card, the app also announces which cards are allowed. These lines are left out.
  const play = lines.filter((line) => !line.startsWith('According to the rules'));
  for (const [, owner, told] of play.join('. ').matchAll(/([^.:]+): ([^.]+)/g)) {
    const name = owner!.trim().toUpperCase();
    if (name === 'TRICK') {
      tricks.push({ cards, taker: told!.toUpperCase() });
      cards = [];
    } else if (/^[♠♣♦♥]\w+$/.test(told!)) cards.push(`${name}: ${told}`);
  }
  return tricks;
}

/**
 * Reads the tricks from the log of the deal, which has to be open. In each row, the talon comes first, then
 * the first hand and the other players.
 */
export async function readTricks(page: Page): Promise<readonly Trick[]> {
  const table = page.getByRole('table');
  const names = await table.getByRole('columnheader').allInnerTexts();
  const rows = await table
    .getByRole('row')
    .evaluateAll((all) =>
      all.map((row) => [...row.querySelectorAll('[role=cell]')].map((cell) => cell.ariaLabel ?? '')),
    );
  return rows
    .filter((cells) => cells.some((cell) => cell.includes('Take')))
    .map((cells) => {
      const seats = cells.map((cell, seat) => ({
        cell,
        name: seat ? names[seat]!.split('\n')[0]! : 'TALON',
      }));
      const first = Math.max(
        1,
        cells.findIndex((cell) => cell.includes('First')),
      );
      const inOrder = [seats[0]!, ...seats.slice(first), ...seats.slice(1, first)].filter(({ cell }) => cell);
      return {
        cards: inOrder.map(({ cell, name }) => `${name}: ${cell.split(',')[0]}`),
        taker: seats.find(({ cell }) => cell.includes('Take'))!.name,
      };
    });
}
