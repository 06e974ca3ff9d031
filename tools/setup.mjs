// The first steps of `npm start`, `npm run dev` and `npm test`. This is JavaScript because it runs before
// anything is installed.
import { execFileSync, spawnSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = dirname(dirname(fileURLToPath(import.meta.url)));

requireNode();

/** Stops if this version of Node is too old. Otherwise a later step would fail without saying why. */
function requireNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  const isEnough = major > 22 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19);
  if (isEnough) return;
  console.error(
    `Dravik Pro needs Node 20.19, 22.12 or newer, but this is ${process.versions.node}. Get it from https://nodejs.org`,
  );
  process.exit(1);
}

/** Runs a program and shows its output. If it fails, prints `why` and exits with the same code. */
export function run(command, args, env = {}, why = '') {
  const { status } = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    env: { ...process.env, ...env },
    shell: process.platform === 'win32',
  });
  if (status === 0) return;
  if (why) console.error(why);
  process.exit(status ?? 1);
}

const installed = `${root}/node_modules/.package-lock.json`;

export const hasPackages = () => existsSync(installed);

/** Whether the package registry answers. npm itself only reports a missing network after minutes. */
function canReachPackages() {
  const ping = ['ping', '--loglevel=silent', '--fetch-retries=0', '--fetch-timeout=5000'];
  const { status } = spawnSync('npm', ping, { timeout: 8000, shell: process.platform === 'win32' });
  return status === 0;
}

/** Installs the packages listed in the lock file if they are missing or older than that file. */
export function installPackages() {
  const wanted = `${root}/package-lock.json`;
  if (hasPackages() && statSync(installed).mtimeMs >= statSync(wanted).mtimeMs) return;
  console.log('Installing packages...');
  const isOnline = canReachPackages();
  if (!isOnline)
    console.error('The package registry does not answer. Trying the packages cached on this computer...');
  run(
    'npm',
    [
      ...['ci', '--no-audit', '--no-fund', '--loglevel=error'],
      ...(isOnline ? [] : ['--prefer-offline']),
      // Without these limits, npm would keep trying for two minutes if there is no network.
      ...['--fetch-retry-mintimeout=1000', '--fetch-retry-maxtimeout=3000'],
    ],
    {},
    'The packages could not be installed. The messages of npm above say why.',
  );
}

const chromiumNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** Returns the path of Chromium, or `undefined` if there is none. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  for (const name of chromiumNames) {
    try {
      return execFileSync('which', [name], { encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] }).trim();
    } catch {
      // Chromium isn't installed under this name.
    }
  }
  return undefined;
}

/**
 * How long to wait if another program, such as an automatic update, is using Debian's packages, in seconds.
 */
const LOCK_TIME = 120;

/**
 * Updates the lists of packages. `apt-get update` fails if another program is using them, so this tries again
 * for a while.
 */
function updatePackageLists() {
  const end = Date.now() + LOCK_TIME * 1000;
  for (;;) {
    const { status, stderr } = spawnSync('apt-get', ['update', '-qq'], { encoding: 'utf8' });
    if (status === 0) return;
    if (!stderr.includes('/lists/lock') || Date.now() > end) {
      console.error(stderr);
      process.exit(1);
    }
    spawnSync('sleep', ['2']);
  }
}

/** Returns the path of Chromium. If there is none, installs it on Debian, or stops if that isn't possible. */
export function requireChromium() {
  const found = findChromium();
  if (found) return found;
  const mayInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (mayInstall) {
    console.log('Installing Chromium...');
    updatePackageLists();
    run('apt-get', ['install', '-y', '-qq', '-o', `DPkg::Lock::Timeout=${LOCK_TIME}`, 'chromium'], {
      DEBIAN_FRONTEND: 'noninteractive',
    });
    const installed = findChromium();
    if (installed) return installed;
  }
  console.error(
    'The tests need Chromium, and none was found.\n' +
      'On Debian or Ubuntu: sudo apt-get install chromium\n' +
      'Elsewhere: install Chromium or Chrome, and set CHROMIUM to the path of its program.',
  );
  process.exit(1);
}
