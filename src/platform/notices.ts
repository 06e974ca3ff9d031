import { afterStep } from './afterStep';
import { launchLink } from './links';

/** What a notice carries, for when it is tapped. */
export interface NoticeData {
  readonly type: string;
  /** The table that it leads to. */
  readonly room?: unknown;
}

const listeners = new Set<(data: NoticeData) => void>();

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

/** Learns which notice was tapped, and in a later step of the one that has opened the app. */
export function onNoticeTap(listener: (data: NoticeData) => void): void {
  listeners.add(listener);
  const tell = (notice: unknown) => isNotice(notice) && listener(notice);
  workers()?.addEventListener('message', ({ data }) => {
    if (data?.type === 'NOTICE_TAPPED') tell(data.notice);
  });
  const [, opener] = launchLink.split('#');
  afterStep(() => tell(Object.fromEntries(new URLSearchParams(opener))));
}

const isNotice = (data: unknown): data is NoticeData =>
  typeof (data as Partial<NoticeData> | null)?.type === 'string';
