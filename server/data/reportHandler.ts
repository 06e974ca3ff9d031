import { AppError } from '../../src/core/utils/AppError';
import { type Handler, PLAIN, readAddress, send } from '../http';
import * as limits from '../limits';
import { readBody } from '../readBody';
import type { Reports } from './Reports';

/** Keeps each problem report that comes in a request. The name in the address is the player's, and no file gets it. */
export function reportHandler(reports: Reports): Handler {
  return async (request, response, path) => {
    const kind = /^\/(reports|errors)\/[^/]+\/?$/.exec(path)?.[1];
    if (!kind || request.method !== 'POST') return false;
    reports.admit(readAddress(request));
    const report = await readBody(request, limits.REPORT_BODY);
    requireJson(report);
    await reports.keep(kind as 'reports' | 'errors', report);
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
