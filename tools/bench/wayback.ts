import { startTestServer } from '../../server/support/startTestServer';
import { type InterruptionID, interrupt, interruptions } from '../../tests/support/interruptions';
import { layLine } from '../../tests/support/Line';
import { startStage } from '../../tests/support/stage';

/** So long is a player kept from his table, in seconds; the last one is a host who looks for friends. */
const TIMES = [5, 12, 60, 300, 600];

/** Prints how long it takes a player to come back to the table that he has opened, once nothing keeps him from it any more. */
export async function run(): Promise<void> {
  const server = await startTestServer();
  const stage = await startStage('dev', server.url);
  const measure = async (kind: InterruptionID, seconds: number, name: string) => {
    const line = await layLine(stage.url);
    const page = await stage.open(`${line.url}/dev/?page=match&name=${name}`);
    await page.waitForURL(/room=\w/);
    const time = await interrupt(kind, seconds * 1000, line, page);
    await page.close();
    await line.close();
    return `${Math.round(time)} ms`;
  };
  try {
    const rows: Record<string, Record<string, string>> = {};
    const kinds = Object.keys(interruptions) as InterruptionID[];
    await Promise.all(
      kinds.flatMap((kind, row) =>
        TIMES.map(async (seconds) => {
          const time = await measure(kind, seconds, `Player${row}x${seconds}`).catch(String);
          rows[kind] = { ...rows[kind], [`${seconds} s`]: time };
        }),
      ),
    );
    console.table(rows);
  } finally {
    await stage.close();
    await server.close();
  }
}
