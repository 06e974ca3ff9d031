import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Stage, startStage } from './support/stage';

let stage: Stage;
beforeAll(async () => {
  stage = await startStage('built');
});
afterAll(() => stage.close());

test('the built app starts', async () => {
  const page = await stage.open('/');
  await page.getByRole('heading', { name: 'Dravik Pro' }).waitFor();
  expect(stage.errors).toEqual([]);
});
