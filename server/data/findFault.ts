import { rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type Database, inOneStep } from './database';
import type { Tables } from './Tables';

/**
 * Size of the file that is written to find out whether the disk is full. Writing to the database isn't
 * enough: it may still have room for a row when the disk has none.
 */
const TRIAL_BYTES = 64 * 1024;

/** Returns why accounts or games can't be saved, as an error code, or `undefined` if they can. */
export async function findFault(
  folder: string,
  database: Database,
  tables: Tables,
): Promise<string | undefined> {
  const trial = join(folder, 'trial');
  try {
    if (tables.failure) throw tables.failure;
    // This fails if another program has locked the database.
    inOneStep(database, () => {});
    await writeFile(trial, Buffer.alloc(TRIAL_BYTES)).finally(() => rm(trial, { force: true }));
    return undefined;
  } catch (error) {
    return String((error as { readonly code?: unknown }).code ?? 'see the log');
  }
}
