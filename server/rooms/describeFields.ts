import { createRequire } from 'node:module';
import type { Schema } from '@colyseus/schema';

/** What an `import` brings of the library describes no fields at all: its classes hide what is written into them. */
const { Reflection }: typeof import('@colyseus/schema') = createRequire(import.meta.url)('@colyseus/schema');

/** The list of all fields in a room's state. An app reads the state by it, also when its own list is an older one. */
export const describeFields = (state: Schema): number[] => Reflection.encode(state);
