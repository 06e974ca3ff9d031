import { lookOf } from './lookOf';

/**
 * The migrations that create the database and bring an older one up to date. The version of a database is the
 * number of steps it has been through, so each step runs only once. It runs in a transaction. To change a
 * table, add a step at the end. Never change an existing step, except for its comments: other databases have
 * already been through it.
 *
 * All times are in ms since 1970.
 */
export const steps: readonly string[] = [
  // The tables of this step may already exist, because the first databases had no version number.
  `
CREATE TABLE IF NOT EXISTS users (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  username TEXT NOT NULL,
  -- The name and the e-mail address in lower case, so that nobody can take them again in capitals.
  name_key TEXT NOT NULL UNIQUE,
  email TEXT NOT NULL,
  email_key TEXT NOT NULL UNIQUE,
  password TEXT NOT NULL,
  rating INTEGER NOT NULL DEFAULT 0,
  max_rating INTEGER NOT NULL DEFAULT 0,
  rated_games INTEGER NOT NULL DEFAULT 0,
  created INTEGER NOT NULL,
  last_entry INTEGER,
  -- When the user asked to delete the account, or 1 if the operator wants it deleted at once.
  end_asked INTEGER,
  end_reason TEXT
);
CREATE INDEX IF NOT EXISTS users_by_rating ON users (rating);

-- Only the hashes of session tokens are stored, so nobody who reads the database can use them.
CREATE TABLE IF NOT EXISTS sessions (
  hash TEXT PRIMARY KEY,
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  -- When the session was last used. It is updated once a day.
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

-- Each side has the id of the user who sat there, even if the account has been deleted, or 0 for a bot.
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
-- Lists are JSON texts, indexed by seat.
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

-- The deal of the quest of each day, as the text of a RoundRecord.
CREATE TABLE IF NOT EXISTS tasks (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  day TEXT NOT NULL UNIQUE,
  goal INTEGER NOT NULL,
  difficulty REAL NOT NULL,
  round TEXT NOT NULL
);
-- Each user's attempts at a quest: the tricks that the declarer had to take, and the cards that were played.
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
-- Devices on which users have signed in. Like tokens, their ids are stored as hashes.
CREATE TABLE devices (
  user INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  hash TEXT NOT NULL,
  PRIMARY KEY (user, hash)
);
`,
  // Online tables, as they were after their last change.
  `
CREATE TABLE table_parts (
  id TEXT NOT NULL,
  part TEXT NOT NULL,
  text TEXT NOT NULL,
  PRIMARY KEY (id, part)
) WITHOUT ROWID;
`,
  // Deals for the quests of the coming days. The oldest is used first.
  `
CREATE TABLE spare_tasks (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  goal INTEGER NOT NULL,
  difficulty REAL NOT NULL,
  round TEXT NOT NULL
);
`,
  // Speeds up the deletion of accounts and the saving of push tokens, because all games have to wait
  // meanwhile.
  `
CREATE INDEX push_tokens_by_user ON push_tokens (user);
CREATE INDEX users_by_end ON users (end_asked) WHERE end_asked IS NOT NULL;
`,
  // Lets a user have several links to a new password. Before, each replaced the last one, so a stranger could
  // make a user's link useless by asking for another.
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
  // Speeds up reading a user who has played tens of thousands of games, because all other games have to wait
  // meanwhile.
  `
CREATE INDEX seats_with_others ON seats (user, game, played, deals) WHERE with_others;
DROP INDEX rating_changes_by_user;
CREATE INDEX rating_changes_by_user ON rating_changes (user, created, delta);
`,
  // Speeds up the deletion of sessions that nobody has used for a year, because all games have to wait
  // meanwhile.
  `
CREATE INDEX sessions_by_time ON sessions (created);
`,
  // Speeds up the list of a user's quests with the results of others, because all games have to wait
  // meanwhile. Quests without an attempt aren't needed for this list.
  `
DROP INDEX quests_by_task;
CREATE INDEX quests_by_task ON quests (task, id, attempts) WHERE attempts <> '[]';
`,
];
