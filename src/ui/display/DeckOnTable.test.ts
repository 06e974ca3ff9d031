import { observable, runInAction } from 'mobx';
import { expect, test, vi } from 'vitest';
import type { CardDeck } from '../../modules/settings/CardDeck';
import { DeckOnTable } from './DeckOnTable';

const requests = vi.hoisted(
  () => [] as { addresses: string[]; finish: (value: []) => void; fail: () => void }[],
);
vi.mock('../../platform/pictures', () => ({
  loadPictures: (addresses: string[]) =>
    new Promise((finish, fail) => requests.push({ addresses, finish, fail })),
}));

test('the old deck stays until all pictures of the new one are loaded', async () => {
  const cardDeck = observable.box<CardDeck>('DECK_DEFAULT');
  const choose = (deck: CardDeck) => runInAction(() => cardDeck.set(deck));
  const tell = vi.fn();
  const settings = {
    get cardDeck() {
      return cardDeck.get();
    },
  };
  const table = new DeckOnTable(settings, tell);
  expect(requests[0].addresses).toHaveLength(33);
  requests[0].finish([]);

  choose('DECK_RUSSIAN');
  await expect.poll(() => requests).toHaveLength(2);
  expect(table.cardDeck).toBe('DECK_DEFAULT');
  choose('DECK_RUSSIAN_N');
  await expect.poll(() => requests).toHaveLength(3);
  requests[2].finish([]);
  await expect.poll(() => table.cardDeck).toBe('DECK_RUSSIAN_N');
  // These pictures belong to a deck that is no longer chosen, so the table must ignore them.
  requests[1].finish([]);
  await Promise.resolve();
  expect(table.cardDeck).toBe('DECK_RUSSIAN_N');

  choose('DECK_MAYA');
  await expect.poll(() => requests).toHaveLength(4);
  expect(tell).not.toHaveBeenCalled();
  requests[3].fail();
  await expect.poll(() => tell).toHaveBeenCalledOnce();
});

test('the pictures are loaded again once the app is stored on the device', () => {
  const serviceWorker = new EventTarget();
  vi.stubGlobal('navigator', { serviceWorker });
  new DeckOnTable({ cardDeck: 'DECK_DEFAULT' }, () => {});
  const { addresses } = requests.at(-1)!;
  const { length } = requests;
  serviceWorker.dispatchEvent(new Event('controllerchange'));
  expect(requests).toHaveLength(length + 1);
  expect(requests.at(-1)!.addresses).toEqual(addresses);
});
