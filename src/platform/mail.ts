interface Letter {
  readonly to: string;
  readonly subject: string;
  readonly body: string;
}

/**
 * Opens the device's mail program with a letter that the user sends himself. Browsers allow it while they handle a tap,
 * and never tell whether there is such a program.
 */
export function openMail({ to, subject, body }: Letter): void {
  const link = document.createElement('a');
  link.href = `mailto:${to}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;
  link.click();
}
