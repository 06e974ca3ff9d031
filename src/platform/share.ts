interface Shared {
  readonly title: string;
  readonly text: string;
}

/**
 * Opens the device's menu for sharing a text or, if there is none, copies it. Rejects if the user cancels.
 */
export async function share(shared: Shared): Promise<'shared' | 'copied'> {
  if (navigator.share && navigator.canShare?.(shared)) {
    await navigator.share(shared);
    return 'shared';
  }
  await navigator.clipboard.writeText(shared.text);
  return 'copied';
}
