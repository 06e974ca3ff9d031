import { rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type Database, inOneStep } from './database';
import type { Tables } from './Tables';

/**
 * Size of a file that is written to find out whether the disk is full. Writing to the database wouldn't show
 * it, because the database file may still have free space inside.
 */
const TRIAL_BYTES = 64 * 1024;

/** Returns an error code if accounts or games can't be saved, or `undefined` if they can. */
export async function findFault(
  folder: string,
  database: Database,
  tables: Tables,
): Promise<string | undefined> {
  const trial = join(folder, 'trial');
  try {
    if (tables.failure) throw tables.failure;
    // Start an empty transaction. It fails if another program has locked the database.
    inOneStep(database, () => {});
    await writeFile(trial, Buffer.alloc(TRIAL_BYTES)).finally(() => rm(trial, { force: true }));
    return undefined;
  } catch (error) {
    return String((error as { readonly code?: unknown }).code ?? 'see the log');
  }
}
