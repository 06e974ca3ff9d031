const nothing = () => {};

/** For a table without connections. */
export const noRoom = {
  id: '',
  publish: nothing,
  send: () => false,
  onListed: nothing,
  isTooLong: () => false,
  close: nothing,
};
