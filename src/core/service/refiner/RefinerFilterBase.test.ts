import { expect, test } from 'vitest';
import { Card } from '../../model/Card';
import { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { ContractSet } from './ContractSet';
import * as RefinerFilterAllPass from './RefinerFilterAllPass';
import * as RefinerFilterDefaultPlayer from './RefinerFilterDefaultPlayer';
import * as RefinerFilterDefaultWhist from './RefinerFilterDefaultWhist';
import * as RefinerFilterMiserePlayer from './RefinerFilterMiserePlayer';
import * as RefinerFilterMisereWhist from './RefinerFilterMisereWhist';

const FILTERS = {
  declarer: RefinerFilterDefaultPlayer,
  defender: RefinerFilterDefaultWhist,
  'misère declarer': RefinerFilterMiserePlayer,
  'misère defender': RefinerFilterMisereWhist,
  'all-pass, own tricks': RefinerFilterAllPass,
  "all-pass, another's tricks": RefinerFilterAllPass,
};

/** The properties of a position that a case can set. */
type Position = Partial<Pick<RoundSnapshot, 'is_cards_open' | 'turn' | 'remainTricks' | 'table_cards'>>;

const OPEN: Position = { is_cards_open: true };

/**
 * Returns the verdicts of a role's filter. Each word in `tricks` stands for a card (♠7, ♠8 and so on), and
 * each of its digits for the tricks in one layout.
 */
function filter(role: keyof typeof FILTERS, tricks: string, position: Position): string {
  const round = { current: 0, turn: 0, remainTricks: 10, is_cards_open: false, table_cards: [], ...position };
  const sets = tricks.split(' ').map((contracts, i) => {
    const set = new ContractSet({ move: Card.CARDS[i], player: role === 'all-pass, own tricks' ? 0 : 1 });
    const state = round as unknown as RoundSnapshot;
    for (const contract of contracts) {
      const origin = { type: 'EVALUATION', comment: {} } as const;
      set.addResult(new RoundResult({ state, card: set.move, contract: Number(contract), origin }));
    }
    return set;
  });
  FILTERS[role].execute(round as unknown as RoundSnapshot, sets);
  return sets.map(({ status }) => (status.type === 'GOOD' ? 'good' : status.reason)).join(' ');
}

test.each<[keyof typeof FILTERS, string, string, Position?]>([
  ['declarer', '556 666 466', '222 good 222'],
  ['declarer', '3 4', '221 good'],
  ['declarer', '35 3', 'good 223'],
  ['declarer', '0 0', '224 224'],
  ['declarer', '41 2', '225 223'],
  ['declarer', '25 45', '226 good', OPEN],
  ['defender', '34 33', '111 good', { remainTricks: 6 }],
  ['defender', '23 33', '114 114', { remainTricks: 3 }],
  ['defender', '36 5', '118 112', { turn: 3 }],
  ['defender', '13 3', 'good 113', OPEN],
  ['defender', '13 3', 'good 116'],
  ['defender', '33 1 0', '111 115 good'],
  ['defender', '12 21 112', '117 117 good'],
  ['defender', '4 3 2', '111 119 good'],
  ['defender', '43 4 3', '120 111 good'],
  ['defender', '4 42', '121 good'],
  ['defender', `${'2'.repeat(11)}${'4'.repeat(9)}5 ${'2'.repeat(10)}${'3'.repeat(10)}5`, '121 122'],
  ['misère declarer', '3 2', '31 good'],
  ['misère declarer', '3 41', '32 33', { turn: 6 }],
  ['misère declarer', '3 3', '33 33'],
  ['misère defender', '11 01', 'good 41'],
  ['misère defender', '03 0', 'good 42'],
  ['misère defender', '0 0', '43 43'],
  ['all-pass, own tricks', '01 11 00', '52 51 good'],
  ['all-pass, own tricks', '2 2', '53 53'],
  ["all-pass, another's tricks", '3 4 5', '61 61 good'],
  ["all-pass, another's tricks", '4 2', 'good 62'],
  ["all-pass, another's tricks", '0 0', '63 63'],
  ["all-pass, another's tricks", '2 1', 'good 65'],
  ["all-pass, another's tricks", '12 1', 'good 66'],
])('%s, tricks %s: %s', (role, tricks, verdicts, position = {}) => {
  expect(filter(role, tricks, position)).toBe(verdicts);
});
