import { createRequire } from 'node:module';
import type { Schema } from '@colyseus/schema';

/**
 * Loaded with `require`, because the library's ES module has a fault: its `Reflection` describes no fields.
 */
const { Reflection }: typeof import('@colyseus/schema') = createRequire(import.meta.url)('@colyseus/schema');

/** Encodes the names and types of all fields in a room's state. Apps need this to read the state. */
export const describeFields = (state: Schema): number[] => Reflection.encode(state);
