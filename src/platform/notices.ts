import { afterStep } from './afterStep';
import { dropLink, launchLink } from './links';

/** Information that is attached to a notification and comes back when the user taps it. */
export interface NoticeData {
  readonly type: string;
  /** The id of the table that the notification is about. */
  readonly room?: unknown;
}

const listeners = new Set<(data: NoticeData) => void>();
/** Notifications that were tapped before the first call of `onNoticeTap`. */
const unheard: NoticeData[] = [];

const workers = (): ServiceWorkerContainer | undefined => globalThis.navigator?.serviceWorker;

const isSupported = () => typeof Notification === 'function';

/** Whether the user allows notifications, or `undefined` if they haven't been asked yet. */
export function mayNotify(): boolean | undefined {
  if (!isSupported()) return false;
  return Notification.permission === 'default' ? undefined : Notification.permission === 'granted';
}

/** Asks the user to allow notifications. Browsers only do this after the user has touched the page. */
export async function askToNotify(): Promise<void> {
  if (isSupported()) await Notification.requestPermission();
}

/** Shows a system notification. The browser can refuse this: then the promise rejects. */
export async function showNotice(title: string, body: string, data: NoticeData): Promise<void> {
  const options = { body, data, tag: data.type, icon: 'icons/icon-192.png' };
  // On Android, only a service worker may show notifications. It tells the app when the user taps one.
  const worker = await workers()?.getRegistration();
  if (worker) {
    await worker.showNotification(title, options);
    return;
  }
  new Notification(title, options).onclick = () => {
    window.focus();
    for (const listener of listeners) listener(data);
  };
}

/** Starts to watch for tapped notifications, including the one that has opened the app. */
export function hearNotices(): void {
  workers()?.addEventListener('message', ({ data }) => {
    if (data?.type === 'NOTICE_TAPPED') onTap(data.notice);
  });
  const [, opener] = launchLink.split('#');
  const notice = Object.fromEntries(new URLSearchParams(opener));
  if (!isNotice(notice)) return;
  dropLink();
  onTap(notice);
}

function onTap(notice: unknown): void {
  if (!isNotice(notice)) return;
  if (listeners.size === 0) unheard.push(notice);
  for (const listener of listeners) listener(notice);
}

/**
 * Calls `listener` for each notification that the user taps. Notifications that were tapped before the first
 * call of this function follow a moment later.
 */
export function onNoticeTap(listener: (data: NoticeData) => void): void {
  listeners.add(listener);
  afterStep(() => {
    for (const notice of unheard.splice(0)) listener(notice);
  });
}

const isNotice = (data: unknown): data is NoticeData =>
  typeof (data as Partial<NoticeData> | null)?.type === 'string';
