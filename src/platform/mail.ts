interface Letter {
  readonly to: string;
  readonly subject: string;
  readonly body: string;
}

/**
 * Opens the device's mail program with a prepared message, which the user can then send. Browsers only allow
 * this while a tap is being handled. If there is no mail program, nothing happens, and the app doesn't learn
 * of it.
 */
export function openMail({ to, subject, body }: Letter): void {
  const link = document.createElement('a');
  link.href = `mailto:${to}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;
  link.click();
}
