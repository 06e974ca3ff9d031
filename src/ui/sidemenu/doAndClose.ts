/** A drawer is on its way out by then, in ms. */
const CLOSE_TIME = 200;

/** What an entry of a drawer's menu does: what it shows comes once the drawer is going. */
export const doAndClose = (closeMenu: () => void, act: () => void) => (): void => {
  closeMenu();
  setTimeout(act, CLOSE_TIME);
};
