import { expect, test } from 'vitest';
import { playStory } from '../support/playStory';

/** Whom it has cost the most that a game can take. */
async function findPayers(...story: Parameters<typeof playStory>): Promise<string> {
  const seats = Object.entries(await playStory(...story));
  return seats.flatMap(([name, { ratingDelta }]) => (ratingDelta! <= -125 ? [name] : [])).join();
}

test.each([
  ['Anna goes, Boris goes, Clara goes', 'Anna', 'Anna,Boris'],
  // Who has looked at something else for a moment is no excuse,
  ['Anna goes, Boris goes, 1, Anna comes, 3, Anna goes, Clara goes', 'Boris', 'Anna,Boris'],
  // but who comes when another has given up.
  ['Anna goes, 5, Boris goes, Anna comes, 5, Anna goes, Clara goes', 'Anna', 'Anna,Boris'],
  ['Anna goes, 5, Anna comes, 1, Boris goes, Anna goes, Clara goes', 'Boris', 'Anna,Boris'],

  ['Anna sleeps, 5, Boris goes, Clara goes, Anna goes', 'Anna', 'Anna,Boris'],
  ['Anna sleeps, 5, Anna wakes, 1, Boris goes, Clara goes, Anna goes', 'Boris', 'Boris,Clara'],
  // Who goes at once has not given up on anybody.
  ['Anna sleeps, 0.5, Boris goes, 5, Clara goes, Anna goes', 'Boris', 'Anna,Boris'],
  ['Anna sleeps, 2, Boris goes, 5, Clara goes, Anna goes', 'Anna', 'Anna,Boris'],
  ['Anna sleeps, 2, Boris goes, Clara goes, 5, Anna goes', 'Anna', 'Anna,Boris'],
  [
    'deal ends, Anna sleeps, Boris sleeps, 2, Clara goes, 5, Anna goes, Boris goes',
    'Anna,Boris',
    'Anna,Boris',
  ],
  // Who plays a card every three minutes, closes the app before they are over or looks in now and then, has them wait as well.
  ['Anna goes, 2.5, Anna comes, Anna goes, 2.5, Boris goes, Clara goes', 'Anna', 'Anna,Boris'],
  ['Anna sleeps, 2.9, Anna goes, 0.2, Boris goes, Clara goes', 'Anna', 'Anna,Boris'],
  [
    'Anna sleeps, 2.9, Anna wakes, 0.1, Anna sleeps, 1.5, Boris goes, Clara goes, Anna goes',
    'Anna',
    'Anna,Boris',
  ],
  // So does who says each time that he is there, and does nothing.
  ['Anna sleeps, 3.5, Anna shows up, 1, Boris goes, Clara goes, Anna goes', 'Anna', 'Anna,Boris'],
  // But not who makes two calls in a long game, or goes because another has gone while he was thinking.
  [
    'deal ends, Anna sleeps, 2.5, Anna wakes, 0.1, deal ends, Anna sleeps, 1.2, Boris goes, Anna wakes, 5, Clara goes, Anna goes',
    'Boris',
    'Boris,Clara',
  ],
  ['Anna sleeps, 1.2, Boris goes, Anna goes, 5, Clara goes', 'Boris', 'Anna,Boris'],

  ['restart', '', ''],
  // All lose the server at once, or only some of them.
  ['Anna disappears, Boris disappears, Clara disappears', '', ''],
  ['Anna disappears, 1, Boris disappears, 5, Clara disappears', 'Anna', 'Anna,Boris'],
  ['restart, restart, Anna comes, 1, Anna goes', '', ''],
  ['Anna goes, 5, restart, Boris comes, Boris goes', 'Anna', 'Anna'],
  ['restart, Anna comes, Boris comes, Clara comes, Anna goes, 5, restart', 'Anna', 'Anna'],

  ['Anna goes, game ends', '', 'Anna'],
  ['Anna disappears, 0.5, game ends', '', ''],
  ['Anna sleeps, game ends', '', 'Anna'],
  ['Anna goes, 5, Anna comes, game ends', '', ''],
])('%s', async (story, payers, payersWithBots) => {
  expect([await findPayers(story, 0), await findPayers(story)]).toEqual([payers, payersWithBots]);
});

test.each([
  ['Anna goes', ['Anna'], 'Anna'],
  ['Anna goes, 5, Boris goes', ['Anna', 'Boris'], 'Anna'],
  ['Clara comes, 1, Anna goes, 1, Boris goes, 1, Clara goes', ['Anna', 'Boris'], 'Anna,Boris'],
])('%s: at a table of %j %s pays', async (story, people, payers) => {
  expect(await findPayers(story, 20_000, people)).toBe(payers);
});

test.each([
  ['Dora disappears, 1, Boris sleeps, 0.9, Boris wakes, 1.4, Boris goes, Anna goes, Clara goes', 'Boris'],
  ['Dora disappears, Anna sleeps, 5, Boris goes, Clara goes, Anna goes', 'Anna'],
  ['Dora disappears, Anna goes, 4, Anna comes, 0.5, Boris goes, Anna goes, Clara goes', 'Boris'],
])('%s: where Dora sits the deal out, and no bot comes, %s pays', async (story, payers) => {
  expect(await findPayers(story, 0, ['Anna', 'Boris', 'Clara', 'Dora'])).toBe(payers);
});
