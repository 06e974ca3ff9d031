import { expect, test } from 'vitest';
import type { Side } from '../../modules/game/Side';
import { PoolSideResult } from '../../modules/pool/PoolSideResult';
import { SheetModel } from './SheetModel';

const line = (side: Side, pool: number, whistPrev = 0) => PoolSideResult.create({ side, pool, whistPrev });

const create = (isLeningrad: boolean) =>
  new SheetModel({
    numPlayers: 3,
    poolLength: 10,
    isLeningrad,
    screenMin: 360,
    nameBySide: { South: 'You', West: 'Anna', East: 'Boris' },
    resultListBySide: { South: [line('South', 4, 8), line('South', 6)], West: [] },
  });

test('separates the total that the last deal has changed, and lets lines break after a dot', () => {
  const sheet = create(false);
  expect(sheet.getColumnText('South', 'pool')).toEqual({ earlier: '4.\u200B', latest: '10. >>' });
  expect(create(true).getColumnText('South', 'pool').latest).toBe('10');
  expect(sheet.getColumnText('South', 'whistPrev')).toEqual({ earlier: '8' });
  expect(sheet.getColumnText('West', 'heap')).toEqual({ earlier: '' });
});

test('describes a column with its player and, for whists, the player who lost them', () => {
  const sheet = create(false);
  expect(sheet.getSpokenText('South', 'pool')).toBe('You, pool: 4, 10, closed');
  expect(sheet.getSpokenText('South', 'whistPrev')).toBe('You, whists on Boris: 8');
});
