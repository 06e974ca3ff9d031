import { rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type Database, inOneStep } from './database';
import type { Tables } from './Tables';

/** In bytes. A row still fits into the database when the disk is full; a new file of this size beside it does not. */
const TRIAL_BYTES = 64 * 1024;

/** Why accounts or games cannot be written, as a code; nothing when they can. */
export async function findFault(
  folder: string,
  database: Database,
  tables: Tables,
): Promise<string | undefined> {
  const trial = join(folder, 'trial');
  try {
    if (tables.failure) throw tables.failure;
    // Another program may hold it.
    inOneStep(database, () => {});
    await writeFile(trial, Buffer.alloc(TRIAL_BYTES)).finally(() => rm(trial, { force: true }));
    return undefined;
  } catch (error) {
    return String((error as { readonly code?: unknown }).code ?? 'the log tells why');
  }
}
