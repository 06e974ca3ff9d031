interface Letter {
  readonly to: string;
  readonly subject: string;
  readonly body: string;
}

/**
 * Opens the device's mail program with a prepared message, which the user then sends. Call this while
 * handling a tap, or browsers refuse it. They don't tell whether there is a mail program.
 */
export function openMail({ to, subject, body }: Letter): void {
  const link = document.createElement('a');
  link.href = `mailto:${to}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;
  link.click();
}
