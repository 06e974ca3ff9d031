import { parentPort, workerData } from 'node:worker_threads';
import Libsql from 'libsql';

// One question, and the end. Plain JavaScript starts in a tenth of the time.
const { file, sql, parameters } = workerData;
const database = new Libsql(file);
try {
  database.exec('PRAGMA query_only = ON');
  parentPort.postMessage(database.prepare(sql).all(...parameters));
} catch (error) {
  // The library's own errors lose their text on the way.
  throw new Error(error.message);
} finally {
  database.close();
}
