import { mkdtempSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import Libsql from 'libsql';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { inOneStep, lockFolder, openDatabase } from './database';
import { steps } from './databaseSteps';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'dravik-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

/** Creates a database such as an earlier version of the server may have left. */
function leave(sql: string): void {
  const database = new Libsql(join(folder, 'dravik.db'));
  database.exec(sql);
  database.close();
}

test('a database without a version is brought up to date and keeps its data', () => {
  leave(`${steps[0]}
    INSERT INTO users (username, name_key, email, email_key, password, created) VALUES ('Anna', 'anna', '', '', '', 0);`);
  for (const _ of ['first', 'second']) {
    const database = openDatabase(folder);
    expect(database.prepare('SELECT username FROM users').all()).toEqual([{ username: 'Anna' }]);
    expect(database.prepare('PRAGMA user_version').get()).toMatchObject({ user_version: steps.length });
    database.close();
  }
});

test('a database of a newer server is refused and not changed', () => {
  leave('CREATE TABLE news (id INTEGER); PRAGMA user_version = 1000');
  const read = () => readFileSync(join(folder, 'dravik.db'));
  const before = read();
  expect(() => openDatabase(folder)).toThrow('comes from a newer server');
  expect(read()).toEqual(before);
  expect(readdirSync(folder)).toEqual(['dravik.db']);
});

test('the log is written to the database in small portions, so that no game waits for a slow disk', () => {
  const database = openDatabase(folder);
  const write = database.prepare('INSERT INTO table_parts (id, part, text) VALUES (?, ?, ?)');
  for (let part = 0; part < 500; part++) write.run('table', `${part}`, 'x'.repeat(4000));
  expect(statSync(join(folder, 'dravik.db-wal')).size).toBeLessThan(1e6);
  database.close();
});

test('if the disk is full, the error says so and the transaction is rolled back', () => {
  const database = openDatabase(folder);
  database.exec('PRAGMA max_page_count = 1');
  const write = database.prepare('INSERT INTO table_parts (id, part, text) VALUES (?, ?, ?)');
  const writeAll = () => {
    for (const size of [1, 1e6]) write.run('table', `${size}`, 'x'.repeat(size));
  };
  expect(() => inOneStep(database, writeAll)).toThrow('database or disk is full');
  expect(database.prepare('SELECT part FROM table_parts').all()).toEqual([]);
  database.close();
});

test('a second server cannot use the same folder', () => {
  const lock = lockFolder(folder);
  expect(() => lockFolder(folder)).toThrow(`Another server is using the data in ${folder}`);
  lock.release();
  lockFolder(folder).release();
});
