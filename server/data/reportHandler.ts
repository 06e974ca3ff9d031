import { randomBytes } from 'node:crypto';
import { mkdir, readdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { AppError } from '../../src/core/utils/AppError';
import { wallNow } from '../../src/platform/clock';
import { Allowance } from '../Allowance';
import { type Handler, PLAIN, readAddress, send } from '../http';
import * as limits from '../limits';
import { readBody } from '../readBody';

/** Keeps each problem report as a file, under a name of its own: the one in the address is the player's. */
export function reportHandler(dataFolder: string): Handler {
  const senders = new Allowance(limits.REPORTS_OF_ADDRESS);
  return async (request, response, path) => {
    const kind = /^\/(reports|errors)\/[^/]+\/?$/.exec(path)?.[1];
    if (!kind || request.method !== 'POST') return false;
    if (!senders.take(readAddress(request))) throw new AppError(429, 'Too Many Requests');
    const report = await readBody(request, limits.REPORT_BODY);
    requireJson(report);
    const folder = join(dataFolder, kind);
    const time = new Date(wallNow()).toISOString().replace(/:/g, '-');
    await mkdir(folder, { recursive: true });
    if ((await readdir(folder)).length >= limits.REPORTS)
      throw new AppError(507, 'There are too many reports');
    await writeFile(join(folder, `${time}-${randomBytes(4).toString('hex')}.json`), report);
    await send(response, PLAIN, '');
    return true;
  };
}

function requireJson(report: Buffer): void {
  try {
    JSON.parse(report.toString());
  } catch {
    throw new AppError(400, 'A report is JSON');
  }
}
