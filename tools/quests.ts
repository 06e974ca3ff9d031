import { writeFileSync } from 'node:fs';
import { setImmediate } from 'node:timers/promises';
import { DIFFICULTIES, findMisere, type Misere } from '../server/data/quests/findMisere';

/** Finds the deals for the misère of the day with which installations start: `tsx tools/quests.ts 14`. */
const miseres: Misere[] = [];
for (let i = 0; i < Number(process.argv[2]); i++) {
  miseres.push(await findMisere(DIFFICULTIES[i % DIFFICULTIES.length]!, setImmediate));
}
writeFileSync(
  new URL('../server/data/quests/first.json', import.meta.url),
  `${JSON.stringify(miseres, null, 2)}\n`,
);
