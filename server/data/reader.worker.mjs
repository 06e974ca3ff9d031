import { parentPort, workerData } from 'node:worker_threads';
import Libsql from 'libsql';

// Runs one query and ends. It is plain JavaScript because TypeScript would take ten times as long to start.
const { file, sql, parameters } = workerData;
const database = new Libsql(file);
try {
  database.exec('PRAGMA query_only = ON');
  parentPort.postMessage(database.prepare(sql).all(...parameters));
} catch (error) {
  // Errors of the database library lose their message on the way to the main thread. So the message is put
  // into an ordinary error.
  throw new Error(error.message);
} finally {
  database.close();
}
