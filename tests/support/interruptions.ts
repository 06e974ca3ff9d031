import type { CDPSession, Page } from 'playwright-core';
import type { MatchModel } from '../../src/ui/client/match/MatchModel';
import type { Line } from './Line';

declare const match: { readonly matches: { readonly matchModel: MatchModel } };

/** Something that cuts a player off from the table for a while, without the player leaving it. */
interface Interruption {
  begin(line: Line, page: Page, device: CDPSession): Promise<unknown> | unknown;
  end(line: Line, page: Page, device: CDPSession): Promise<unknown> | unknown;
}

/** Tells the page that it is hidden or visible again, as when a phone's screen is switched off and on. */
const setHidden = (page: Page, isHidden: boolean) =>
  page.evaluate(
    (state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    isHidden ? 'hidden' : 'visible',
  );

const setConnection = (device: CDPSession, connectionType: 'wifi' | 'cellular4g') =>
  device.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 0,
    downloadThroughput: 1e9,
    uploadThroughput: 1e9,
    connectionType,
  });

export const interruptions = {
  'no network': {
    begin: (line, page) => Promise.all([line.cut(), page.context().setOffline(true)]),
    end: (line, page) => Promise.all([line.restore(), page.context().setOffline(false)]),
  },
  'a server that is out of reach': {
    begin: (line) => line.cut(),
    end: (line) => line.restore(),
  },
  'a phone asleep': {
    async begin(line, page, device) {
      await setHidden(page, true);
      await device.send('Page.setWebLifecycleState', { state: 'frozen' });
      line.hang();
    },
    async end(_, page, device) {
      await device.send('Page.setWebLifecycleState', { state: 'active' });
      await setHidden(page, false);
    },
  },
  'Wi-Fi, then mobile': {
    begin: (_, __, device) => setConnection(device, 'wifi'),
    end(line, _, device) {
      line.hang();
      return setConnection(device, 'cellular4g');
    },
  },
  'requests without an answer': {
    begin: (line) => line.hang(true),
    end: (line) => line.restore(),
  },
} satisfies Record<string, Interruption>;

export type InterruptionID = keyof typeof interruptions;

/** Interrupts a player for `time` ms. Returns how long the app then takes to get back to the table, in ms. */
export async function interrupt(kind: InterruptionID, time: number, line: Line, page: Page): Promise<number> {
  const device = await page.context().newCDPSession(page);
  const { begin, end }: Interruption = interruptions[kind];
  const room = await page.evaluateHandle(() => match.matches.matchModel.match);
  await begin(line, page, device);
  await new Promise((resolve) => setTimeout(resolve, time));
  const start = performance.now();
  await end(line, page, device);
  await page.waitForFunction(
    (last) => {
      const { isInMatch, isMessagingEnabled, match: room } = match.matches.matchModel;
      return !isInMatch || (isMessagingEnabled && room !== last);
    },
    room,
    { polling: 20, timeout: 60_000 },
  );
  const duration = performance.now() - start;
  await device.detach();
  if (!(await page.evaluate(() => match.matches.matchModel.isInMatch)))
    throw new Error('The player has left the table');
  return duration;
}
