import { createRequire } from 'node:module';
import type { Schema } from '@colyseus/schema';

/**
 * Loaded with `require`, because the library's ES module has a fault: its `Reflection` describes no fields.
 */
const { Reflection }: typeof import('@colyseus/schema') = createRequire(import.meta.url)('@colyseus/schema');

/**
 * Encodes the names and types of all fields in a room's state. Apps use this description to read the state,
 * so older versions of the app can read it, too.
 */
export const describeFields = (state: Schema): number[] => Reflection.encode(state);
