import { ServerError } from '@colyseus/core';
import app from '../package.json' with { type: 'json' };
import { refuseEntry } from '../src/common/refusals';

/** The version without its last number. An app can only enter the rooms of a server of the same release. */
export const RELEASE = app.version.split('.').slice(0, -1).join('.');

/**
 * Refuses an app of another release, usually one that has been open since before an update. It then loads the
 * new version.
 */
export function refuseOtherRelease({ version }: { readonly version?: unknown }): void {
  if (version === undefined || version === RELEASE) return;
  const { code, message } = refuseEntry('version');
  throw new ServerError(code, message);
}
