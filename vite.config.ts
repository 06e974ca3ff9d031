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

/** Measures how long players wait for the server, and the other tests would take its time. */
const RUNS_ALONE = 'tests/strangers.test.ts';

/** For links that are shared. */
const describePage: Plugin = {
  name: 'describe-page',
  transformIndexHtml: () => [
    { tag: 'meta', attrs: { name: 'description', content: description }, injectTo: 'head' },
  ],
};

/** What makes the app one that can be installed and opens without a connection. */
const offline = VitePWA({
  // The app registers its worker itself, and says when a newer version may take over.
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
    // Pages of the server that the app must not answer for.
    navigateFallbackDenylist: [/\/(join|reset|avatars)\//, /\/licenses\.txt$/],
    // All but the cards of the decks that have to be chosen first; of those the settings show samples.
    globPatterns: [
      '**/*.{html,js,css,woff2}',
      'icons/*.png',
      'assets/{default_*,*_07-*,*_35-*,*_card_back-*}.png',
      ...imageNames.map((name) => `assets/${name}-*.png`),
      // Of the rules library.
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
  // One script carries the whole game; `npm run bench app` watches its size.
  build: { target: 'es2022', chunkSizeWarningLimit: 1500 },
  test: {
    silent: 'passed-only',
    // A browser needs processors of its own.
    maxWorkers: '50%',
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts', 'tools/**/*.test.ts'],
          environment: 'node',
          // Whole deals and thousands of positions take their time on a busy machine.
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
          // A starved browser may lose a touch or a frame; a real fault fails each time.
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
