import { cpSync, rmSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { type Plugin, preview } from 'vite';
import { appPolicy } from '../../server/appPolicy';
import { proxyTo } from '../../tools/proxy.mjs';
import { findChromium } from '../../tools/setup.mjs';
import { buildApp, buildPages } from './builds';

const root = fileURLToPath(new URL('../..', import.meta.url));
/** The folder from which the app is served. `Stage.close` deletes it. */
export const outDir = `${root}/.cache/built-${process.pid}`;

/** The screens on which the app is tested. */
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
  /** Errors that the pages threw or logged. Most tests check that there were none. */
  readonly errors: string[];
  /** Opens a path of the app, or a whole URL, in a new browser context. */
  open(path: string, options?: BrowserContextOptions): Promise<Page>;
  /** Replaces the served app by one with another version number, or by the current one. */
  publish(version?: string): Promise<void>;
  /** Stops serving the app, as if the pages had lost their connection. */
  disconnect(): Promise<void>;
  close(): Promise<void>;
}

/**
 * Starts Chromium and serves the app to it: `built` as users get it, `dev` for developers, with the
 * development pages. Requests for the game server are passed on to the URL `servers`, if it is given.
 */
export async function startStage(kind: 'dev' | 'built' = 'dev', servers?: string): Promise<Stage> {
  const executablePath = findChromium();
  if (!executablePath) throw new Error('Chromium is missing. `npm test` says how to install it');
  await publish(kind);
  // The same content security policy as on the real server.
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
      // Lets pages know whether they are connected by Wi-Fi, as on phones.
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
        // The app sends some requests in two ways and cancels one of them, which Chromium logs as an error.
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

/** Makes the development pages available at their usual URLs, like `/dev/?page=round`. */
const pagesByName: Plugin = {
  name: 'pages-by-name',
  configurePreviewServer({ middlewares }) {
    middlewares.use((request, _, next) => {
      request.url = request.url?.replace(/^\/dev\/\?page=(\w+)/, '/dev/$1.html?');
      next();
    });
  },
};

/**
 * Puts the app into `outDir`. Copies the build that all tests of a run share, if there is one. Otherwise, or
 * if another version number is needed, builds the app.
 */
async function publish(kind: 'dev' | 'built', version?: string): Promise<void> {
  const { BUILDS } = process.env;
  if (BUILDS && version === undefined) {
    rmSync(outDir, { recursive: true, force: true });
    cpSync(`${BUILDS}/${kind}`, outDir, { recursive: true });
  } else await (kind === 'dev' ? buildPages(outDir) : buildApp(outDir, version));
}
