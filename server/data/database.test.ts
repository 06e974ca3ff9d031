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

test('a database without a version is brought up to date with all that is in it', () => {
  leave(`${steps[0]}
    INSERT INTO users (username, name_key, email, email_key, password, created) VALUES ('Anna', 'anna', '', '', '', 0);`);
  for (const _ of ['first', 'second']) {
    const database = openDatabase(folder);
    expect(database.prepare('SELECT username FROM users').all()).toEqual([{ username: 'Anna' }]);
    expect(database.prepare('PRAGMA user_version').get()).toMatchObject({ user_version: steps.length });
    database.close();
  }
});

test('one of a newer server is left alone', () => {
  leave('CREATE TABLE news (id INTEGER); PRAGMA user_version = 1000');
  const read = () => readFileSync(join(folder, 'dravik.db'));
  const before = read();
  expect(() => openDatabase(folder)).toThrow('comes from a newer server');
  expect(read()).toEqual(before);
  expect(readdirSync(folder)).toEqual(['dravik.db']);
});

test('little is written at once, so that no game waits for a slow disk', () => {
  const database = openDatabase(folder);
  const write = database.prepare('INSERT INTO table_parts (id, part, text) VALUES (?, ?, ?)');
  for (let part = 0; part < 500; part++) write.run('table', `${part}`, 'x'.repeat(4000));
  expect(statSync(join(folder, 'dravik.db-wal')).size).toBeLessThan(1e6);
  database.close();
});

test('a full disk is named as the reason, and what was half written is taken back', () => {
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

test('of two servers on one folder the second is refused', () => {
  const lock = lockFolder(folder);
  expect(() => lockFolder(folder)).toThrow(`Another server is using the data in ${folder}`);
  lock.release();
  lockFolder(folder).release();
});
