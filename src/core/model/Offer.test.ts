/*
 * Checks how votes complete an offer, and that its record survives a round trip.
 */
import { expect, test, vi } from 'vitest';
import { Offer } from './Offer';

test('an offer is complete once everybody has voted, and accepted if all agreed', () => {
  const offer = new Offer({
    turn: 3,
    contract: 4,
    displayContract: 6,
    target: 0,
    owner: 0,
    requiredAccept: [0, 1, 2],
  });
  // Seat 0 made the offer and doesn't vote, so only seat 2 is still pending.
  const half = offer.accept(1);
  expect([half.pendingBy, half.isComplete, half.isAccepted]).toEqual([[2], false, false]);

  vi.spyOn(console, 'warn').mockReturnValueOnce();
  // A second vote only logs a warning and returns the same object.
  expect(half.reject(1)).toBe(half);
  const refused = half.reject(2);
  expect([refused.isComplete, refused.isAccepted]).toEqual([true, false]);
  // `half` is unchanged by the rejection above, so seat 2 can still vote on it.
  expect(half.accept(2).isAccepted).toBe(true);
  expect(Offer.deserialize(refused.serialize())).toEqual(refused);
});

test('a give-up needs no consent', () => {
  // No voters and no votes: 0 equals 0.
  expect(Offer.createGiveUp(1)).toMatchObject({ isAccepted: true, isComplete: true });
});

test('a record with an impossible number of tricks is refused', () => {
  const record = { ...Offer.createGiveUp(1).serialize(), contract: -1e9 };
  expect(() => Offer.deserialize(record)).toThrow('invalid');
});
