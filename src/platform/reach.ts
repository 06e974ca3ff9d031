/** Makes a view and its content available to touch, keyboard and screen readers, or hides it from them. */
export function setReachable(view: unknown, isReachable: boolean): void {
  if (view instanceof HTMLElement) view.inert = !isReachable;
}
