import { stat } from 'node:fs/promises';
import { extname, join, normalize, sep } from 'node:path';
import { AppError } from '../src/core/utils/AppError';
import { AppFiles, type FoundFile, PACKINGS } from './AppFiles';
import { canPack, type Handler, HTML, JSON_TYPE, PLAIN, send } from './http';

const TYPES: Readonly<Record<string, string>> = {
  '.css': 'text/css; charset=utf-8',
  '.html': HTML,
  '.ico': 'image/x-icon',
  '.js': 'text/javascript; charset=utf-8',
  '.json': JSON_TYPE,
  '.md': PLAIN,
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': PLAIN,
  '.webmanifest': 'application/manifest+json',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

/** Serves the built app. Its pages get a policy of what they may load, and who may have a hold on them. */
export function appHandler(folder: string, policy: (host: string | undefined) => string): Handler {
  const files = new AppFiles();
  files.prepare(join(folder, 'assets')).catch(() => {});
  return async (request, response, path) => {
    if (request.method !== 'GET' && request.method !== 'HEAD') return false;
    const file = await findFile(folder, path);
    if (!file) return false;

    // Names under "assets" hold a hash of the content; the rest is asked for each time.
    const isFixed = path.startsWith('/assets/');
    const etag = `"${file.mtimeMs.toString(36)}-${file.size.toString(36)}"`;
    const headers = {
      etag,
      'cache-control': isFixed ? 'public, max-age=31536000, immutable' : 'no-cache',
      ...(file.name.endsWith('.html') && {
        'content-security-policy': policy(request.headers.host),
        'cross-origin-opener-policy': 'same-origin',
      }),
    };
    if (request.headers['if-none-match'] === etag) response.writeHead(304, headers).end();
    else {
      const type = TYPES[extname(file.name)] ?? 'application/octet-stream';
      const packing = PACKINGS.find((each) => canPack(request, each, type, file.size));
      const packed = packing && { 'content-encoding': packing, vary: 'accept-encoding' };
      const content = await files.get(file, packing ?? 'identity');
      await send(response, type, content, { headers: { ...headers, ...packed } });
    }
    return true;
  };
}

/** The file of an address; pages may leave out their ".html". Nothing outside the folder is found. */
async function findFile(folder: string, path: string): Promise<FoundFile | undefined> {
  const root = normalize(folder + sep);
  const name = join(root, decode(path));
  if (!name.startsWith(root)) return undefined;
  for (const each of name.endsWith(sep) ? [`${name}index.html`] : [name, `${name}.html`]) {
    const found = await stat(each).catch(() => undefined);
    if (found?.isFile()) return { name: each, mtimeMs: found.mtimeMs, size: found.size };
  }
  return undefined;
}

function decode(path: string): string {
  try {
    const name = decodeURIComponent(path);
    if (!name.includes('\0')) return name;
  } catch {
    // Not an address that a browser makes.
  }
  throw new AppError(400, 'Bad Request');
}

/** An invitation opens the app, which finds the table's id in its address, and the code of a private one. */
export const invitationHandler =
  (address = ''): Handler =>
  async ({ url }, response, path) => {
    const room = /^\/join\/([\w-]+)\/?$/.exec(path)?.[1];
    const pinCode = /\?pin=\d+/.exec(url!)?.[0] ?? '';
    if (room) response.writeHead(302, { location: `${address}/#matches/${room}${pinCode}` }).end();
    return room !== undefined;
  };
