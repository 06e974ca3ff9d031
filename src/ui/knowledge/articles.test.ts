// @vitest-environment happy-dom
import { describe, expect, test } from 'vitest';
import { examples, scoreExample } from '../../../tests/support/exampleGames';
import { names } from '../../../tests/support/names';
import { Bid } from '../../core/model/Bid';
import { Convention } from '../../core/model/Convention';
import { RoundFields } from '../../core/model/RoundFields';
import { RoundSnapshot } from '../../core/model/RoundSnapshot';
import { createNextBid } from '../../core/utils/StateTradeUtils';
import type { Side } from '../../modules/game/Side';
import type { Language } from '../../modules/locale/Language';
import { getWhistColumn } from '../../modules/pool/PoolRoundResultUtil';
import { URI } from '../display/URI';
import { getItems } from './readArticle';

const ARTICLES = ['simple', 'expanded', 'scores_rec', 'scores_comp'];

describe.each(['en', 'ru'] as const)('in %s', (language) => {
  test.each(ARTICLES)('all pictures and link targets of the article %s exist', async (name) => {
    const items = getItems((await URI.getText(`knowledge_${name}_${language}`))!);
    const fragments = items.flatMap((item) => ('fragments' in item ? item.fragments : []));
    const pictures = [
      ...items.flatMap((item) => (item.type === 'img' ? item.picture : [])),
      ...fragments.flatMap(({ type, value }) => (type === 'img' ? value : [])),
    ];
    expect(pictures.filter((picture) => !URI.get(picture))).toEqual([]);

    const anchors = items.flatMap((item) => ('id' in item ? item.id : []));
    const links = fragments.flatMap(({ type, attr }) => (type === 'a' && attr !== 'KORVEL_APP' ? attr : []));
    expect(links.toSorted()).toEqual(anchors.filter((id) => id !== undefined).toSorted());
  });

  test.each(['pool_3', 'pool_4', 'pool_2'] as const)(
    'the example %s is calculated correctly',
    async (game) => {
      const article = (await URI.getText(`knowledge_scores_comp_${language}`))!;
      expect(workOut(game, language).filter((line) => !article.includes(line))).toEqual([]);
    },
  );
});

test('the score sheet in the article on recording has the entries that the text mentions', () => {
  const { South, West, East } = scoreExample(examples.pool).resultsBySide;
  expect(South).toMatchObject({ pool: 2, heap: 2, whistNext: 4, whistPrev: 8 });
  expect(West).toMatchObject({ pool: 4, heap: 3, whistNext: 18, whistPrev: 8 });
  expect(East).toMatchObject({ pool: 6, heap: 7, whistNext: 0, whistPrev: 8 });
});

/** Calculates the scores of an example game. Returns each step in the form that it has in the article. */
function workOut(game: keyof typeof examples, language: Language): string[] {
  const { convention, sides, resultsBySide, sumScoresBySide } = scoreExample(examples[game]);
  const { poolToWhist, heapToWhist } = convention;
  const print = (value: number) => {
    const text = String(Math.round(Math.abs(value) * 10) / 10);
    return (value < 0 ? '−' : '') + (language === 'ru' ? text.replace('.', ',') : text);
  };
  const line = (side: Side, text: string) => `<b>${names[language][side]}</b>: ${text}`;
  const lines: string[] = [];

  const lowest = Math.min(...sides.map((side) => resultsBySide[side]!.heap));
  const highest = Math.max(...sides.map((side) => resultsBySide[side]!.pool));
  const heaps = sides.map((side) => {
    const { heap, pool } = resultsBySide[side]!;
    const rest = heap - lowest;
    const missing = highest - pool;
    const factor = poolToWhist / heapToWhist;
    lines.push(line(side, `${heap} − ${lowest} = ${rest}`));
    if (missing > 0) {
      lines.push(line(side, `${rest} + ${factor} × ${missing} = ${rest + factor * missing}`));
    }
    return (rest + factor * missing) * heapToWhist;
  });
  const average = heaps.reduce((sum, heap) => sum + heap) / sides.length;
  lines.push(`(${heaps.join(' + ')}) / ${sides.length} = ${print(average)}`);

  const scores = sides.map((side, i) => {
    const on = (from: Side, to: Side) =>
      from === to ? 0 : resultsBySide[from]![getWhistColumn(from, to, sides.length)];
    const own = sides.reduce((sum, other) => sum + on(side, other), 0);
    const theirs = sides.reduce((sum, other) => sum + on(other, side), 0);
    const [heap, whists] = [average - heaps[i]!, own - theirs];
    lines.push(line(side, `${print(average)} − ${heaps[i]} = ${print(heap)}`));
    lines.push(line(side, `${own} − ${theirs} = ${print(whists)}`));
    const sign = whists < 0 ? '−' : '+';
    lines.push(line(side, `${print(heap)} ${sign} ${Math.abs(whists)} = ${print(heap + whists)}`));
    return heap + whists;
  });

  if (!scores.every(Number.isInteger)) {
    // If the rounded scores don't add up to zero, the article corrects the largest one.
    const rounded = scores.map(Math.round);
    const sizes = rounded.map(Math.abs);
    rounded[sizes.indexOf(Math.max(...sizes))] -= rounded.reduce((sum, score) => sum + score);
    lines.push(...sides.map((side, i) => `${names[language][side]} ${print(rounded[i])}`));
  }
  // The app rounds after each deal, so it may round a score up where the article rounds it down.
  for (const [i, side] of sides.entries())
    expect(Math.abs(sumScoresBySide[side]! - scores[i])).toBeLessThan(1);
  return lines;
}

// The bids are those of South, of West (on the left) and of East (on the right). South bids next.
test.each([
  ['the player on the left may be repeated', ['006', '106', 'pass'], '106'],
  ['the player on the right has to be beaten', ['006', 'pass', '106'], '206'],
])('as the article on the rules says, six clubs bid by %s', (_, bids, lowest) => {
  const fields = RoundFields.create({
    convention: Convention.createDefault('Sochi'),
    first_round: 0,
    trade: bids.map((text, seat) => Bid.create(text, seat)) as [Bid, Bid, Bid],
    start_bid: Bid.create('006'),
  });
  expect(createNextBid(new RoundSnapshot(fields)).serialize()).toBe(lowest);
});
