import { cpSync, rmSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { type Plugin, preview } from 'vite';
import { appPolicy } from '../../server/appPolicy';
import { proxyTo } from '../../tools/proxy.mjs';
import { findChromium } from '../../tools/setup.mjs';
import { buildApp, buildPages } from './builds';

const root = fileURLToPath(new URL('../..', import.meta.url));
/** Of the build, as long as the stage stands. */
export const outDir = `${root}/.cache/built-${process.pid}`;

/** The sizes in which every screen is looked at. */
export const devices = {
  smallPhone: touch(360, 640),
  phone: touch(412, 915),
  phoneSideways: touch(915, 412),
  tablet: touch(1280, 800),
} satisfies Record<string, BrowserContextOptions>;

function touch(width: number, height: number): BrowserContextOptions {
  return { viewport: { width, height }, hasTouch: true, isMobile: true, deviceScaleFactor: 2 };
}

export interface Stage {
  readonly url: string;
  readonly browser: Browser;
  /** What the pages threw or logged as an error; a test that ends well has none. */
  readonly errors: string[];
  /** A path of the app, or an address that leads there. */
  open(path: string, options?: BrowserContextOptions): Promise<Page>;
  /** Puts another version, or the newest, in the place of the build. */
  publish(version?: string): Promise<void>;
  /** From now on the pages are without a connection. */
  disconnect(): Promise<void>;
  close(): Promise<void>;
}

/**
 * Chromium in front of the app: `dev` has the development pages as well, `built` is as users get it. Requests for the servers go to the address `servers`, if there is one.
 */
export async function startStage(kind: 'dev' | 'built' = 'dev', servers?: string): Promise<Stage> {
  const executablePath = findChromium();
  if (!executablePath) throw new Error('Chromium is missing. `npm test` says how to install it');
  await publish(kind);
  // As the app's own server sends it.
  const headers = kind === 'built' ? { 'content-security-policy': appPolicy({})() } : {};
  const server = await preview({
    root,
    logLevel: 'error',
    build: { outDir },
    preview: {
      port: 0,
      host: 'localhost',
      proxy: servers === undefined ? undefined : proxyTo(servers),
      headers,
    },
    plugins: [pagesByName],
  });
  const address = server.httpServer!.address();
  if (address === null || typeof address === 'string') throw new Error('The server has no port');
  const url = `http://localhost:${address.port}`;
  const browser = await chromium.launch({
    executablePath,
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      // Pages learn whether they are connected by Wi-Fi, as on phones.
      '--enable-blink-features=NetInfoDownlinkMax',
    ],
  });
  const errors: string[] = [];
  return {
    url,
    browser,
    errors,
    async open(path, options = devices.phone) {
      const context = await browser.newContext({ locale: 'en-US', ...options });
      context.on('weberror', (event) => errors.push(String(event.error().stack ?? event.error())));
      context.on('console', (message) => {
        // The app calls off a question that has been answered by another way.
        if (message.type() === 'error' && !message.text().includes('closed before the connection'))
          errors.push(message.text());
      });
      const page = await context.newPage();
      await page.goto(new URL(path, url).href);
      return page;
    },
    publish: (version) => publish('built', version),
    disconnect: () => server.close(),
    async close() {
      await browser.close();
      await server.close();
      rmSync(outDir, { recursive: true, force: true });
    },
  };
}

/** Gives a page the address that it has for developers, `/dev/?page=round`. */
const pagesByName: Plugin = {
  name: 'pages-by-name',
  configurePreviewServer({ middlewares }) {
    middlewares.use((request, _, next) => {
      request.url = request.url?.replace(/^\/dev\/\?page=(\w+)/, '/dev/$1.html?');
      next();
    });
  },
};

/** The tests of a run have the builds in common; another version, and any other program, gets its own. */
async function publish(kind: 'dev' | 'built', version?: string): Promise<void> {
  const { BUILDS } = process.env;
  if (BUILDS && version === undefined) {
    rmSync(outDir, { recursive: true, force: true });
    cpSync(`${BUILDS}/${kind}`, outDir, { recursive: true });
  } else await (kind === 'dev' ? buildPages(outDir) : buildApp(outDir, version));
}
