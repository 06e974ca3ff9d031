/** Opens an address in a page of its own, which learns nothing of this one. */
export function openLink(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}
