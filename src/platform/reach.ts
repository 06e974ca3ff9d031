/** Whether touch, keyboard and screen reader find a view and what it holds. */
export function setReachable(view: unknown, isReachable: boolean): void {
  if (view instanceof HTMLElement) view.inert = !isReachable;
}
