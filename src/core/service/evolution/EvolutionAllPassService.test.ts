import { expect, test } from 'vitest';
import { cards, playOf } from '../../../../tests/support/deals';
import { Convention } from '../../model/Convention';
import { RoundResult } from '../../model/RoundResult';
import * as StateUtils from '../../utils/StateUtils';
import * as EvolutionAllPassService from './EvolutionAllPassService';

const HAND = '♠1087 ♣Q98 ♦87 ♥97';
const sochi = Convention.createDefault('Sochi');
const hidden = new Convention({ ...sochi, pass_show_talon: false });

const passOf = (played: string, convention = sochi) =>
  playOf(HAND, 'pass', 0, played, { convention, talon: cards('♠A ♥A') });

test.each([
  ['with the talon shown', passOf('♠10 ♠J ♠Q ♥9 ♥J ♥Q')],
  ['with a hidden talon', passOf('♠10 ♠9 ♦K', hidden)],
  ['if one opponent has run out of a suit', passOf('♠7 ♠J ♦A ♥J ♥Q ♥7 ♣J', hidden)],
])('guesses both hidden hands %s', async (_, round) => {
  const results = await EvolutionAllPassService.calc(round);
  expect(results.length).toBeGreaterThan(0);
  for (const { state, card } of results) {
    expect(state.isValidFinal).toBe(true);
    expect(state.player0).toEqual(round.player0);
    expect(round.availableMoves).toContain(card);
  }
});

test.each([
  ['contracts', playOf(HAND, '306', 1)],
  ['games for two', passOf('', new Convention({ ...hidden, numPlayers: 2 }))],
  ['tricks that begin with a talon card', passOf('')],
])('refuses %s', async (_, round) => {
  await expect(EvolutionAllPassService.calc(round)).rejects.toThrow();
});

/** Reads results that are written as "card:tricks". */
const read = (text: string) =>
  text.split(' ').map((word) => {
    const [card, contract] = word.split(':').map(Number);
    const origin = { type: 'EVALUATION', comment: {} } as const;
    return new RoundResult({ state: StateUtils.dummyState.now, card, contract, origin });
  });

test.each([
  ['the cards that both searches recommend', '3:1 5:2 3:4', '7:1 5:3 5:4', '5:3 5:2'],
  ['all cards if they agree on none', '3:1 4:0', '5:2', '3:1 5:2'],
  ['cards without a trick only if there are no others', '3:0', '3:0', '3:0 3:0'],
])('keeps %s', (_, next, prev, kept) => {
  const results = EvolutionAllPassService.findIntersections(read(next), read(prev));
  expect(results.map(({ card, contract }) => `${card}:${contract}`).join(' ')).toBe(kept);
});
