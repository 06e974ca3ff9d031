import { startTestServer } from '../../server/support/startTestServer';
import { type InterruptionID, interrupt, interruptions } from '../../tests/support/interruptions';
import { layLine } from '../../tests/support/Line';
import { startStage } from '../../tests/support/stage';

/** How long players are kept away from their table, in seconds. */
const INTERRUPTION_TIMES = [5, 12, 60, 300, 600];

/** Measures how long players need to get back to their table after various interruptions have ended. */
export async function run(): Promise<void> {
  const server = await startTestServer();
  const stage = await startStage('dev', server.url);
  const sitDown = async (name: string) => {
    const line = await layLine(stage.url);
    const page = await stage.open(`${line.url}/dev/?page=match&name=${name}`);
    await page.waitForURL(/room=\w/, { waitUntil: 'commit' });
    return { line, page };
  };
  try {
    const kinds = Object.keys(interruptions) as InterruptionID[];
    const cases = kinds.flatMap((kind) => INTERRUPTION_TIMES.map((seconds) => ({ kind, seconds })));
    const players = [];
    for (const each of cases) {
      players.push({ ...each, ...(await sitDown(`Player${players.length}`)) });
    }
    const rows: Record<string, Record<string, string>> = Object.fromEntries(kinds.map((kind) => [kind, {}]));
    await Promise.all(
      players.map(async ({ kind, seconds, line, page }) => {
        const time = await interrupt(kind, seconds * 1000, line, page).catch(() => undefined);
        rows[kind]![`${seconds} s`] = time === undefined ? 'not back' : `${Math.round(time)} ms`;
        await page.close();
        await line.close();
      }),
    );
    console.table(rows);
  } finally {
    await stage.close();
    await server.close();
  }
}
