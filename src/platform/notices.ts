import { afterStep } from './afterStep';
import { dropLink, launchLink } from './links';

/** What a notice carries, for when it is tapped. */
export interface NoticeData {
  readonly type: string;
  /** The table that it leads to. */
  readonly room?: unknown;
}

const listeners = new Set<(data: NoticeData) => void>();
const unheard: NoticeData[] = [];

const workers = (): ServiceWorkerContainer | undefined => globalThis.navigator?.serviceWorker;

const isSupported = () => typeof Notification === 'function';

/** Whether the user lets the app show notices; undefined as long as nobody has asked. */
export function mayNotify(): boolean | undefined {
  if (!isSupported()) return false;
  return Notification.permission === 'default' ? undefined : Notification.permission === 'granted';
}

/** Asks the user. Browsers do so only after a touch. */
export async function askToNotify(): Promise<void> {
  if (isSupported()) await Notification.requestPermission();
}

/** Shows a notice beside the app, which must be alive. Rejects where the browser refuses. */
export async function showNotice(title: string, body: string, data: NoticeData): Promise<void> {
  const options = { body, data, tag: data.type, icon: 'icons/icon-192.png' };
  // On Android the worker alone may do it, and hears of the tap.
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

/** Hears from now on which notices are tapped, and which one has opened the app. */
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

/** Tells which notices are tapped, and in a later step of those from before anybody listened. */
export function onNoticeTap(listener: (data: NoticeData) => void): void {
  listeners.add(listener);
  afterStep(() => {
    for (const notice of unheard.splice(0)) listener(notice);
  });
}

const isNotice = (data: unknown): data is NoticeData =>
  typeof (data as Partial<NoticeData> | null)?.type === 'string';
