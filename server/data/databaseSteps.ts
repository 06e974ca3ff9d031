import { lookOf } from './lookOf';

/**
 * What the database consists of, as the way there: each step leads from one version to the next, and a database has as
 * many as its version says. To change something, add a row at the end; what stands here has been done to the databases
 * of others and stays as it is. A step runs once, and wholly or not at all.
 *
 * Times are milliseconds since 1970.
 */
export const steps: readonly string[] = [
  // The first databases had no number, so these tables may be there.
  `
CREATE TABLE IF NOT EXISTS users (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  username TEXT NOT NULL,
  -- The name and the address in small letters: nobody takes them a second time in capitals.
  name_key TEXT NOT NULL UNIQUE,
  email TEXT NOT NULL,
  email_key TEXT NOT NULL UNIQUE,
  password TEXT NOT NULL,
  rating INTEGER NOT NULL DEFAULT 0,
  max_rating INTEGER NOT NULL DEFAULT 0,
  rated_games INTEGER NOT NULL DEFAULT 0,
  created INTEGER NOT NULL,
  last_entry INTEGER,
  -- When the user has asked for the account's end.
  end_asked INTEGER,
  end_reason TEXT
);
CREATE INDEX IF NOT EXISTS users_by_rating ON users (rating);

-- Of tokens and links only the hash is kept: who reads this file can't use them.
CREATE TABLE IF NOT EXISTS sessions (
  hash TEXT PRIMARY KEY,
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  -- Or last used, to the day.
  created INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS sessions_by_user ON sessions (user);
CREATE TABLE IF NOT EXISTS reset_links (
  user INTEGER PRIMARY KEY REFERENCES users ON DELETE CASCADE,
  hash TEXT NOT NULL UNIQUE,
  created INTEGER NOT NULL
);

CREATE TABLE IF NOT EXISTS avatars (
  user INTEGER PRIMARY KEY REFERENCES users ON DELETE CASCADE,
  name TEXT NOT NULL UNIQUE,
  type TEXT NOT NULL,
  content BLOB NOT NULL
);
CREATE TABLE IF NOT EXISTS bans (
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  feature TEXT NOT NULL DEFAULT 'chat',
  reason TEXT NOT NULL,
  until INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS bans_by_user ON bans (user);
CREATE TABLE IF NOT EXISTS push_tokens (
  device TEXT PRIMARY KEY,
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  token TEXT NOT NULL,
  type TEXT NOT NULL
);

-- A seat holds a user's id, also when the account is gone, or 0.
CREATE TABLE IF NOT EXISTS games (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  created INTEGER NOT NULL,
  complete INTEGER NOT NULL,
  convention TEXT NOT NULL,
  convention_specials INTEGER NOT NULL,
  game_specials INTEGER NOT NULL,
  num_players INTEGER NOT NULL,
  south INTEGER NOT NULL,
  west INTEGER NOT NULL,
  north INTEGER NOT NULL,
  east INTEGER NOT NULL
);
-- Lists are JSON texts, by the players 0 to 2.
CREATE TABLE IF NOT EXISTS rounds (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  game INTEGER NOT NULL REFERENCES games ON DELETE CASCADE,
  num INTEGER NOT NULL,
  current_bid TEXT NOT NULL,
  trade_highest TEXT NOT NULL,
  trade_reply TEXT NOT NULL,
  tricks TEXT NOT NULL,
  scores TEXT NOT NULL
);
CREATE INDEX IF NOT EXISTS rounds_by_game ON rounds (game);
-- The games of each user, and how many of their deals the user has played to the end.
CREATE TABLE IF NOT EXISTS seats (
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  game INTEGER NOT NULL REFERENCES games ON DELETE CASCADE,
  deals INTEGER NOT NULL,
  played INTEGER NOT NULL,
  with_others INTEGER NOT NULL,
  PRIMARY KEY (user, game)
);
CREATE TABLE IF NOT EXISTS rating_changes (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  created INTEGER NOT NULL,
  delta INTEGER NOT NULL,
  reason TEXT NOT NULL
);
CREATE INDEX IF NOT EXISTS rating_changes_by_user ON rating_changes (user, created);
CREATE INDEX IF NOT EXISTS rating_changes_by_time ON rating_changes (created);

-- The deal of each day, as the text of a round record.
CREATE TABLE IF NOT EXISTS tasks (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  day TEXT NOT NULL UNIQUE,
  goal INTEGER NOT NULL,
  difficulty REAL NOT NULL,
  round TEXT NOT NULL
);
-- What each user has made of it: the misère player's tricks in each attempt, and the cards that were played.
CREATE TABLE IF NOT EXISTS quests (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  task INTEGER NOT NULL REFERENCES tasks,
  created INTEGER NOT NULL,
  expires INTEGER NOT NULL,
  finished INTEGER,
  attempts TEXT NOT NULL DEFAULT '[]',
  turns TEXT NOT NULL DEFAULT '[]',
  UNIQUE (user, task)
);
CREATE INDEX IF NOT EXISTS quests_by_task ON quests (task);
CREATE INDEX IF NOT EXISTS quests_by_time ON quests (created);
`,
  `
CREATE INDEX users_by_look ON users (${lookOf('name_key')});
-- On which a user has signed in; what names a device is kept like a token.
CREATE TABLE devices (
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  hash TEXT NOT NULL,
  PRIMARY KEY (user, hash)
);
`,
  // The tables of the rooms, as they stand.
  `
CREATE TABLE table_parts (
  id TEXT NOT NULL,
  part TEXT NOT NULL,
  text TEXT NOT NULL,
  PRIMARY KEY (id, part)
) WITHOUT ROWID;
`,
  // The deals in stock: the oldest becomes the task of the next day.
  `
CREATE TABLE spare_tasks (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  goal INTEGER NOT NULL,
  difficulty REAL NOT NULL,
  round TEXT NOT NULL
);
`,
  // All games wait while an account is erased, and while a device is noted.
  `
CREATE INDEX push_tokens_by_user ON push_tokens (user);
CREATE INDEX users_by_end ON users (end_asked) WHERE end_asked IS NOT NULL;
`,
  // Each works until its time is over, however many follow: strangers can ask for them.
  `
ALTER TABLE reset_links RENAME TO last_reset_links;
CREATE TABLE reset_links (
  hash TEXT PRIMARY KEY,
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  created INTEGER NOT NULL
);
CREATE INDEX reset_links_by_user ON reset_links (user);
INSERT INTO reset_links (hash, user, created) SELECT hash, user, created FROM last_reset_links;
DROP TABLE last_reset_links;
`,
  // All games wait while somebody is looked up, who may open sixty tables for himself within ten minutes, day and night.
  `
CREATE INDEX seats_with_others ON seats (user, game, played, deals) WHERE with_others;
DROP INDEX rating_changes_by_user;
CREATE INDEX rating_changes_by_user ON rating_changes (user, created, delta);
`,
  // All games wait while the sessions are ended that nobody has used for a year.
  `
CREATE INDEX sessions_by_time ON sessions (created);
`,
  // All games wait while a player's quests are listed with what others have made of them. Many never try theirs.
  `
DROP INDEX quests_by_task;
CREATE INDEX quests_by_task ON quests (task, id, attempts) WHERE attempts <> '[]';
`,
];
