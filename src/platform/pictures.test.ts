import { expect, test, vi } from 'vitest';
import { isLoaded, loadInTurn } from './pictures';

test('pictures of users are loaded two at a time, and not at all if nobody needs them any more', () => {
  const fetched: FakeImage[] = [];
  class FakeImage {
    onload: (() => void) | null = null;
    onerror: (() => void) | null = null;
    complete = false;
    #src = '';
    get src() {
      return this.#src;
    }
    set src(address: string) {
      this.#src = address;
      if (address) fetched.push(this);
    }
  }
  vi.stubGlobal('Image', FakeImage);
  const onLoad = vi.fn();
  const [callOffFirst, , callOffThird] = ['a', 'b', 'c', 'd', 'e'].map((each) => loadInTurn(each, onLoad));
  const addresses = () => fetched.map(({ src }) => src);
  expect(addresses()).toEqual(['a', 'b']);
  callOffThird!();
  callOffFirst!();
  expect(addresses()).toEqual(['', 'b', 'd']);
  const [, second, third] = fetched;
  second!.complete = true;
  second!.onload!();
  third!.complete = true;
  third!.onerror!();
  expect(addresses()).toEqual(['', 'b', 'd', 'e']);
  expect([onLoad.mock.calls.length, isLoaded('b'), isLoaded('d')]).toEqual([1, true, false]);
});
