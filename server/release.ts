import { ServerError } from '@colyseus/core';
import app from '../package.json' with { type: 'json' };
import { refuseEntry } from '../src/common/refusals';

/** The version without its last part. What app and server tell each other may change with it. */
export const RELEASE = app.version.split('.').slice(0, -1).join('.');

/** An app that is still open when a newer server starts hears of it at the next door, and loads the new one. */
export function refuseOtherRelease({ version }: { readonly version?: unknown }): void {
  if (version === undefined || version === RELEASE) return;
  const { code, message } = refuseEntry('version');
  throw new ServerError(code, message);
}
