/**
 * Points on the rank in a card's upper left corner, as fractions of the card's width and height. The rank in
 * the lower right corner is its mirror image.
 */
const RANK = { x: [0.1, 0.17, 0.23], y: [0.05, 0.1, 0.15, 0.21] };

/** Finds the cards that lie face up, but show their rank in neither corner. Runs in the page. */
export const findCoveredCards = ({ x, y }: typeof RANK): readonly string[] => {
  const isPainted = (element: Element, left: number, top: number): boolean => {
    if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) return false;
    if (element.matches('img, svg, canvas')) return true;
    const { backgroundColor, backgroundImage } = getComputedStyle(element);
    const isFilled = !/^rgba\(.*, 0\)$|^transparent$/.test(backgroundColor) || backgroundImage !== 'none';
    if (isFilled) return true;
    const range = document.createRange();
    return [...element.childNodes].some((node) => {
      if (node.nodeType !== Node.TEXT_NODE) return false;
      range.selectNode(node);
      return [...range.getClientRects()].some(
        (box) => left >= box.left && left <= box.right && top >= box.top && top <= box.bottom,
      );
    });
  };
  // `elementsFromPoint` ignores whatever can't be touched. That may be an element that covers a card or,
  // while a panel is open, the whole table. So everything is made touchable for now.
  const kept = [...document.querySelectorAll('[inert]')];
  for (const element of kept) element.removeAttribute('inert');
  const style = document.createElement('style');
  style.textContent = '* { pointer-events: auto !important }';
  document.head.append(style);
  const faces = [...document.querySelectorAll('[data-drag] > [data-drag]')].flatMap((card) => {
    const name = card.querySelector(':scope > [aria-label]')?.ariaLabel;
    return name && card instanceof HTMLElement ? [{ name, card }] : [];
  });
  const covered = faces.filter(({ card }) => {
    const box = card.getBoundingClientRect();
    const angle = (Number.parseFloat(card.style.rotate || '0') * Math.PI) / 180;
    const isFree = (right: number, down: number) => {
      const dx = (right - 0.5) * card.offsetWidth;
      const dy = (down - 0.5) * card.offsetHeight;
      const left = box.x + box.width / 2 + dx * Math.cos(angle) - dy * Math.sin(angle);
      const top = box.y + box.height / 2 + dx * Math.sin(angle) + dy * Math.cos(angle);
      const first = document
        .elementsFromPoint(left, top)
        .find((element) => card.contains(element) || isPainted(element, left, top));
      return first !== undefined && card.contains(first);
    };
    const isRead = (corner: (place: number) => number) =>
      x.every((right) => y.every((down) => isFree(corner(right), corner(down))));
    return !isRead((place) => place) && !isRead((place) => 1 - place);
  });
  style.remove();
  for (const element of kept) element.setAttribute('inert', '');
  return covered.map(({ name }) => name);
};

export { RANK };
