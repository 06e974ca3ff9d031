const nothing = () => {};

/** Replaces the room of a `Table` in tests that need no connections. */
export const noRoom = {
  id: '',
  publish: nothing,
  send: () => false,
  onListed: nothing,
  isTooLong: () => false,
  close: nothing,
};
