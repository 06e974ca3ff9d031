interface Shared {
  readonly title: string;
  readonly text: string;
}

/**
 * Lets the user send a text to somebody, by the device's own means. Where it has none, the text is ready to be pasted,
 * and the answer is "copied". Rejects when the user thinks better of it.
 */
export async function share(shared: Shared): Promise<'shared' | 'copied'> {
  if (navigator.share && navigator.canShare?.(shared)) {
    await navigator.share(shared);
    return 'shared';
  }
  await navigator.clipboard.writeText(shared.text);
  return 'copied';
}
