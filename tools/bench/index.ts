import { readdirSync } from 'node:fs';

// Runs the benchmarks named on the command line, or all of them: `npm run bench solver`.
const all = readdirSync(import.meta.dirname)
  .map((file) => file.replace('.ts', ''))
  .filter((name) => name !== 'index' && !name.endsWith('.worker'));

const named = process.argv.slice(2);
for (const name of named.length > 0 ? named : all) {
  const { run } = (await import(`./${name}.ts`)) as { run: () => Promise<void> };
  console.log(`\n${name}`);
  await run();
}
