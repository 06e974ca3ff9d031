import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { databaseFile, openDatabase } from './database';
import { keepAnswers } from './keepAnswers';
import { Reader } from './Reader';

const folder = mkdtempSync(join(tmpdir(), 'dravik-'));
const database = openDatabase(folder);
const reader = new Reader(databaseFile(folder));
afterAll(() => {
  database.close();
  rmSync(folder, { recursive: true, force: true });
});

test('a thread returns rows or an error, cannot change anything, and ends with the server', async () => {
  expect(await reader.read('SELECT ? + 1 AS sum', 2)).toEqual([{ sum: 3 }]);
  await expect(reader.read('SELECT odd')).rejects.toThrow('no such column');
  await expect(reader.read('DELETE FROM users')).rejects.toThrow('readonly');
  const long = reader.read(
    'WITH RECURSIVE n (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 3000000) SELECT SUM(i) FROM n',
  );
  const failure = expect(long).rejects.toThrow('without an answer');
  await reader.close();
  await failure;
});

test('an answer is reused, a failure is not', async () => {
  let count = 0;
  const ask = keepAnswers(async (question) => {
    count++;
    if (count === 1) throw new Error('busy');
    return `${question} ${count}`;
  });
  const first = await Promise.allSettled([ask('a'), ask('a')]);
  expect(first.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  expect(await Promise.all([ask('a'), ask('a'), ask('b')])).toEqual(['a 2', 'a 2', 'b 3']);
});
