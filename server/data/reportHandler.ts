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
    const address = readAddress(request);
    reports.admit(address, address);
    const report = await readBody(request, limits.REPORT_BODY);
    requireRecord(report);
    await reports.keep(kind as 'reports' | 'errors', report, address);
    await send(response, PLAIN, '');
    return true;
  };
}

/** By its ends: to read two megabytes of brackets takes a second, and all games stand still meanwhile. */
function requireRecord(report: Buffer): void {
  const text = report.toString('latin1');
  if (!text.startsWith('{') || !text.endsWith('}') || COMMAND.test(text))
    throw new AppError(400, 'A report is a record');
}

/** No record has such a character, and the operator's terminal would obey what follows it. */
const COMMAND = /[^\t\n\r -\xff]/;
