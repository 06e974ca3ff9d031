import { expect, test } from 'vitest';
import { onlineStage } from './support/onlineStage';
import { passByTutorial } from './support/passByTutorial';

const online = onlineStage('built');

test('an app that the server does not speak with any more loads the new one by itself, and only once', async () => {
  const { stage } = online;
  await stage.publish('0.9.0');
  const page = await stage.open('/');
  let starts = 0;
  page.on('load', () => starts++);
  await passByTutorial(page);
  await page.evaluate(async () => void (await navigator.serviceWorker.ready));
  await stage.publish();
  await page.getByRole('tab', { name: /online/i }).tap();
  await page.getByTestId('BUTTON_CREATE_TABLE').waitFor();
  expect(starts).toBe(1);

  // There is no newer one for this server.
  await stage.publish('0.9.1');
  const other = await stage.open('/');
  other.on('load', () => starts++);
  await passByTutorial(other);
  await other.evaluate(async () => void (await navigator.serviceWorker.ready));
  await other.getByRole('tab', { name: /online/i }).tap();
  await other.getByText('application version is too low').waitFor();
  await other.waitForTimeout(3000);
  expect(starts).toBe(1);
});
