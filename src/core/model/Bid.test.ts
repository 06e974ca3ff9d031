import { expect, test } from 'vitest';
import { Bid } from './Bid';
import { BidReply } from './BidReply';

test.each([
  ['006', 'SIX', '♠ 6'],
  ['309', 'NINE', '♥ 9'],
  ['010', 'TEN', '♠ 10'],
  ['410', 'TEN', 'NT 10'],
  ['pass', 'pass', 'pass'],
  ['misere', 'misere', 'misere'],
])('the bid %s can be read from its text', (text, type, print) => {
  const bid = Bid.create(text, 1);
  expect([bid.serialize(), bid.type, bid.print(), bid.owner, bid.is_active]).toEqual([
    text,
    type,
    print,
    1,
    true,
  ]);
});

test('an empty text means no bid, and a bid without an owner is still a bid', () => {
  expect(Bid.create('', 2)).toMatchObject({ owner: undefined, is_active: false, type: 'not_set' });
  expect([Bid.create('006').is_active, new Bid({ owner: 0 }).is_active]).toEqual([true, true]);
});

test.each([
  ['005', 'check Bid raw data: bc: 5, bs: ♠, value: 005'],
  ['510', 'check Bid raw data: bc: 10, bs: , value: 510'],
  ['Pass', 'check Bid raw data: bc: 0, bs: ♠, value: Pass'],
])('the bid text %s is refused', (text, message) => {
  expect(() => Bid.create(text, 0)).toThrow(message);
});

test('a reply can be read from its text, and needs an owner', () => {
  for (const text of ['pass', 'whist', 'halfwhist', 'passconfirm', '']) {
    const reply = BidReply.create(text, 1);
    expect([reply.serialize(), reply.is_active]).toEqual([text, text !== '']);
  }
  expect(BidReply.create('whist').is_active).toBe(false);
  expect(() => BidReply.create('Whist', 1)).toThrow('value `Whist` not supported for BidReply construction');
});
