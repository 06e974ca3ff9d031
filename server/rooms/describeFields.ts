import { createRequire } from 'node:module';
import type { Schema } from '@colyseus/schema';

/**
 * Loaded with `require`, because in the library's ES module `Reflection` doesn't work: it describes no
 * fields.
 */
const { Reflection }: typeof import('@colyseus/schema') = createRequire(import.meta.url)('@colyseus/schema');

/**
 * Encodes the names and types of all fields in a room's state. Apps use this description to read the state,
 * so older versions of the app can read it, too.
 */
export const describeFields = (state: Schema): number[] => Reflection.encode(state);
