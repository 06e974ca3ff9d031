import { readdirSync } from 'node:fs';
import react from '@vitejs/plugin-react';
import type { Plugin } from 'vite';
import { VitePWA } from 'vite-plugin-pwa';
import { defineConfig } from 'vitest/config';
import app from './package.json' with { type: 'json' };
import { licenses } from './tools/licenses.mjs';
import { logPlaces } from './tools/logPlaces.mjs';
import { packFiles } from './tools/packFiles.mjs';
import { proxyTo } from './tools/proxy.mjs';

const imageNames = readdirSync(new URL('resources/images', import.meta.url)).map((file) =>
  file.slice(0, -'.png'.length),
);

const description =
  'Преферанс с людьми и против компьютера, и без сети. Мизер дня, обучение, правила. Preferans with people and against the computer, offline too. A daily misère, a tutorial, the rules.';

/** Runs after all other tests. It measures the server's delays, and the others would make them longer. */
const RUNS_ALONE = 'tests/strangers.test.ts';

/** Adds a description of the app, which search engines and messengers show with a link to it. */
const describePage: Plugin = {
  name: 'describe-page',
  transformIndexHtml: () => [
    { tag: 'meta', attrs: { name: 'description', content: description }, injectTo: 'head' },
  ],
};

/** Makes the app installable, and stores it on the device so that it opens without a connection. */
const offline = VitePWA({
  // `src/platform/offline.ts` registers the service worker and decides when a newer version takes over.
  injectRegister: false,
  manifest: {
    start_url: './',
    scope: './',
    name: 'Dravik Pro',
    short_name: 'Dravik Pro',
    description,
    lang: 'ru',
    categories: ['games'],
    display: 'standalone',
    background_color: '#1E5A49',
    theme_color: '#1F303E',
    icons: [
      { src: 'icons/icon-192.png', sizes: '192x192', type: 'image/png' },
      { src: 'icons/icon-512.png', sizes: '512x512', type: 'image/png' },
      { src: 'icons/maskable-512.png', sizes: '512x512', type: 'image/png', purpose: 'maskable' },
    ],
  },
  workbox: {
    clientsClaim: true,
    importScripts: ['invitations.js', 'notices.js', 'takeOver.js'],
    // `invitations.js` redirects invitations to the app, and the server answers the other requests listed
    // here. For all other pages, the service worker answers with the app.
    navigateFallbackDenylist: [/\/(join|reset|avatars)\//, /\/licenses\.txt$/],
    // Files that are stored in advance. Of most card decks, these are only the samples that the settings
    // show. The other cards are stored once the user has chosen the deck (`runtimeCaching`).
    globPatterns: [
      '**/*.{html,js,css,woff2}',
      'icons/*.png',
      'assets/{default_*,*_07-*,*_35-*,*_card_back-*}.png',
      ...imageNames.map((name) => `assets/${name}-*.png`),
      // Pictures of the rules library.
      'assets/tutorial_*.webp',
    ],
    dontCacheBustURLsMatching: /assets\//,
    runtimeCaching: [
      {
        urlPattern: /\/assets\/[^/]+\.png$/,
        handler: 'CacheFirst',
        options: { cacheName: 'cards', expiration: { maxEntries: 500 } },
      },
    ],
  },
});

export default defineConfig({
  // The app may be served from any folder of a site.
  base: './',
  define: { __APP_VERSION__: JSON.stringify(app.version) },
  plugins: [logPlaces, react(), describePage, offline, licenses, packFiles],
  publicDir: 'resources/public',
  server: { proxy: process.env.DRAVIK_SERVERS ? proxyTo(process.env.DRAVIK_SERVERS) : {} },
  resolve: { alias: { 'react-native': 'react-native-web' } },
  worker: { format: 'es' },
  // One script contains most of the app. `npm run bench app` checks the size of what loads before it.
  build: { target: 'es2022', chunkSizeWarningLimit: 1500 },
  test: {
    silent: 'passed-only',
    // The other half of the processors is for the browsers that the tests start.
    maxWorkers: '50%',
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts', 'tools/**/*.test.ts'],
          environment: 'node',
          // Some tests play whole deals, which takes a while on a busy machine.
          testTimeout: 60_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } },
        },
      },
      {
        extends: true,
        test: {
          name: 'flows',
          include: ['tests/**/*.test.ts'],
          exclude: [RUNS_ALONE],
          globalSetup: 'tests/support/builds.ts',
          environment: 'node',
          // On a busy machine, a browser may miss a touch. A real fault makes the test fail each time.
          retry: 2,
          testTimeout: 180_000,
          hookTimeout: 120_000,
          expect: { poll: { timeout: 30_000 } },
        },
      },
      {
        extends: true,
        test: {
          name: 'alone',
          include: [RUNS_ALONE],
          environment: 'node',
          sequence: { groupOrder: 1 },
          retry: 2,
          testTimeout: 180_000,
          hookTimeout: 120_000,
          expect: { poll: { timeout: 30_000 } },
        },
      },
    ],
  },
});
