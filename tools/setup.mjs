// What `npm start` and `npm test` do first. Plain JavaScript: it runs before anything is installed.
import { execFileSync, spawnSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = dirname(dirname(fileURLToPath(import.meta.url)));

requireNode();

/** Older ones end with a stack trace, after everything has been installed. */
function requireNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  const isEnough = major > 22 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19);
  if (isEnough) return;
  console.error(
    `Dravik Pro needs Node 20.19, 22.12 or newer, but this is ${process.versions.node}. Get it from https://nodejs.org`,
  );
  process.exit(1);
}

/** Runs a program with its output shown; ends this one with its exit code when it fails, and says why if that is known. */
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

/** npm itself tells of a missing network only after minutes. */
function canReachPackages() {
  const ping = ['ping', '--loglevel=silent', '--fetch-retries=0', '--fetch-timeout=5000'];
  const { status } = spawnSync('npm', ping, { timeout: 8000, shell: process.platform === 'win32' });
  return status === 0;
}

/** Installs the packages of the lock file when they are missing or older than it. */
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
      // Without a network it would try for two minutes.
      ...['--fetch-retry-mintimeout=1000', '--fetch-retry-maxtimeout=3000'],
    ],
    {},
    'The packages could not be installed. The messages of npm above say why.',
  );
}

const chromiumNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** The path of a Chromium, if there is one. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  for (const name of chromiumNames) {
    try {
      return execFileSync('which', [name], { encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] }).trim();
    } catch {
      // Not under this name.
    }
  }
  return undefined;
}

/** So long may another program hold Debian's packages, in seconds: it updates them now and then. */
const LOCK_TIME = 120;

/** For its lists `apt-get` does not wait by itself. */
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

/** The path of a Chromium; installs Debian's where there is none and this user may. */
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
