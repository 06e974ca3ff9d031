/**
 * What strangers may take of the server, and why so much. One address can be a whole school: thirty pupils who sign up, open
 * tables, play and forget their passwords within one lesson never meet a limit.
 *
 * A home has more than one address (`networkOf`). All that it asks for takes its turn as one, or the others would wait for it.
 */

/** So often within so many ms. */
export interface Rate {
  readonly most: number;
  readonly within: number;
}

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;

// Signing up and in. A password costs 40 ms of a processor.

/** For one user's name from one address: nobody mistypes so often, and nobody guesses a password with so few. */
export const PASSWORDS: Rate = { most: 30, within: 10 * MINUTE };

/** For one user's name from all addresses: a guesser who has many of them still needs years. */
export const PASSWORDS_OF_USER: Rate = { most: 600, within: 10 * MINUTE };

/** Of those from one home, which has thousands of addresses: nobody uses up all for an owner who comes with a new device. */
export const PASSWORDS_OF_HOME: Rate = { most: 100, within: 10 * MINUTE };

/** From one address for all names: ten for each pupil of a class, and a fiftieth of what the server can work out. */
export const PASSWORDS_OF_ADDRESS: Rate = { most: 300, within: 10 * MINUTE };

/** And from one home, which has thousands of addresses, as many as from five: nobody tries the usual passwords with all names. */
export const PASSWORDS_OF_ALL_NAMES: Rate = { most: 1500, within: 10 * MINUTE };

/** From one address: ten classes in a day. Each account may keep a picture here. */
export const ACCOUNTS_OF_ADDRESS: Rate = { most: 300, within: 24 * HOUR };

/** From one home, which has thousands of addresses: each account takes up to four kilobytes of the disk. */
export const ACCOUNTS_OF_HOME: Rate = { most: 3000, within: 24 * HOUR };

/**
 * From one address, with the forms to sign up and for a lost password: they have to say whether an e-mail address has an account,
 * and a class needs a tenth of it.
 */
export const EMAILS_OF_ADDRESS: Rate = { most: 300, within: HOUR };

/** From one home for one user's name: nobody finds the address of a user by trying. */
export const EMAILS_OF_USER: Rate = { most: 30, within: HOUR };

/** Links to a new password that one home asks for in a day: providers send some hundred letters, and then none to anybody. */
export const LINKS_OF_HOME: Rate = { most: 100, within: 24 * HOUR };

/** From one address at the same time: a class signs up and in at once, and the last one waits less than the app does. */
export const WAITING_PASSWORDS = 80;

/** Devices of a user that are kept, for notifications and to let him sign in there. Of more the oldest is forgotten. */
export const DEVICES = 20;

/** Characters of the tokens by which notifications find them, from one home: 5000 of the usual length. */
export const PUSH_TOKENS_OF_HOME: Rate = { most: 1_000_000, within: 24 * HOUR };

/** Characters that tell a device from others; apps send 32. */
export const DEVICE_ID = 100;

/** Of a user: his devices, and browsers that forget him each time. Of more the oldest ends. */
export const SESSIONS = 100;

/** Characters of why somebody leaves: the operator reads it, and the rest is cut. */
export const REASON = 1000;

// Requests.

/** The body of a request, in bytes. The app's own have a tenth of it. */
export const BODY = 64 * 1024;

/** The app sends pictures of an eighth of a megabyte. */
export const PICTURE = 512 * 1024;

/** The longer side of a picture in points. Whoever opens the lobby unpacks it to four bytes for each point. */
export const PICTURE_SIDE = 1024;

/** How often a user changes his: each is written to the disk. */
export const PICTURES: Rate = { most: 30, within: HOUR };

/** All users of one home, who may be one with thousands of accounts: ten for each pupil of a class. */
export const PICTURES_OF_HOME: Rate = { most: 300, within: 24 * HOUR };

/** A picture travels as text, which takes a third more. */
export const PICTURE_BODY = 1024 * 1024;

/** A report holds a whole game and the app's log. */
export const REPORT_BODY = 2 * 1024 * 1024;

/** What is asked of a room is kept for a while, and holds little more than the rules of a table. */
export const ROOMS_BODY = 4 * 1024;

/**
 * Ways into rooms from one address, those of guests and those of players: a class that comes back all at once, asking anew every
 * few seconds.
 */
export const ENTRIES: Rate = { most: 300, within: 10 * SECOND };

/** Of one player: three devices on a train. */
export const ENTRIES_OF_USER: Rate = { most: 30, within: 10 * SECOND };

/** Those that he has however often others come in from his address: one with a dozen accounts uses up what it has. */
export const SURE_ENTRIES = 5;

/** All bodies that are on their way or wait for their turn: a class that changes its pictures at once. */
export const UNFINISHED_BODIES = 32 * 1024 * 1024;

/** All that is sent and that nobody takes yet, in bytes: the system itself holds a few megabytes for each slow line. */
export const UNTAKEN = 128 * 1024 * 1024;

/** From one address at the same time: a class that opens the app for the first time, each pupil asking for all its files at once. */
export const OPEN_REQUESTS = 2000;

/** The server's own time for one thing that one address asks for, in ms: a fifth of it. A class that looks at all lists takes less. */
export const WORK: Rate = { most: 2 * SECOND, within: 10 * SECOND };

/** Of a player's last games, for whoever looks at his profile: forty for each. All games stand still while they are put together. */
export const LISTED_DEALS = 10_000;

/** A request has to be there within this time, in ms: the largest picture takes as long at 64 kbit a second. */
export const REQUEST_TIME = 90 * SECOND;

/** An idle connection stays for longer, in ms, than any proxy keeps it, or a request would be lost that comes as it ends. */
export const IDLE_TIME = 3 * MINUTE;

// Reports.

/** From one address: two for each pupil of a class. */
export const REPORTS_OF_ADDRESS: Rate = { most: 60, within: HOUR };

/** Files of reports. Whoever has read them makes room for others. */
export const REPORTS = 1000;

/** And their sum in bytes: one that is sent by hand has a hundred kilobytes or two. */
export const REPORTS_SIZE = 200 * 1024 * 1024;

/** Of this room, files and bytes, one home takes a tenth in a day: nobody fills it before it is looked at. */
export const REPORTS_OF_HOME: Rate = { most: REPORTS / 10, within: 24 * HOUR };
export const REPORTS_SIZE_OF_HOME: Rate = { most: REPORTS_SIZE / 10, within: 24 * HOUR };

/** So many bytes of the disk are left to games and accounts: pictures and reports are no longer taken then. */
export const SPARE_DISK = 500 * 1024 * 1024;

/** Lines that complain in the log: enough to see what is wrong, and no full disk when strangers cause them. */
export const COMPLAINTS: Rate = { most: 100, within: MINUTE };

// Rooms.

/**
 * Connections to the rooms from one home: four for each pupil of a class, and those that are dead and nobody knows it. Of more
 * one makes way of whoever has most.
 */
export const CONNECTIONS = 300;

/** The longest message of a client, in bytes, and all of a second. A player's report is the longest that the app sends. */
export const MESSAGE = 64 * 1024;
export const MESSAGE_BYTES: Rate = { most: MESSAGE, within: SECOND };

/** So many pieces may a message come in. Browsers send each in one, and some proxies cut it. */
export const PIECES = 64;

/**
 * The server's own time for what one home sends, in ms: a fifth of it. A class that starts all its games at once takes a third of
 * that. Who has to wait because of somebody beside him does so for no longer than this, and as many times as long where several
 * homes have to.
 */
export const READING: Rate = { most: 0.05 * SECOND, within: 0.25 * SECOND };

/** What a home may take within the same time where all together take more than half of it: ten people at play. */
export const READING_WHEN_BUSY = 0.005 * SECOND;

/** Messages of one connection: no game has a tenth of them. */
export const MESSAGES: Rate = { most: 500, within: SECOND };

/**
 * What the lobby tells of changes, in bytes: four times as much as a thousand tables need, and a fourth of a slow phone's line.
 * Everybody hears it, also at the tables.
 */
export const LOBBY_CHANGES: Rate = { most: 32 * 1024, within: SECOND };

/** Between two changes, in ms for each table that there is: a phone looks through all of them in a tenth of that. */
export const LOBBY_PAUSE = 1;

/** Tables that a user has opened: his game of today, those that pause, and one more for friends. */
export const TABLES_OF_USER = 5;

/** How often he opens one, with all that he has closed again. Each is written into the database. */
export const NEW_TABLES: Rate = { most: 60, within: 10 * MINUTE };

/** All tables, also those that pause. The server plays at 400 of them at a time, and holds a quarter of a megabyte for each. */
export const TABLES = 1000;

/** Of one address, where all are taken: two classes in which everybody plays by himself. Of more some end for others. */
export const TABLES_OF_ADDRESS = 60;

/** Of one game: a night and a day of play. Who passes each time closes no pool. */
export const DEALS = 1000;

/** Of all games, a gigabyte: a hundred for each table. Where there are more, games that take more than their share end. */
export const DEALS_OF_ALL = 100_000;

/** Of those who play from one address, whose games go on even then: fifty tables for an evening. */
export const DEALS_OF_ADDRESS = 5000;

/**
 * At one table, of a user and of all behind his address, besides the first try of each: who has the code needs one or two, and a
 * guesser 10,000.
 */
export const PIN_CODES: Rate = { most: 10, within: 10 * MINUTE };

/** Of those behind one address whose first try counts: a table has fewer seats, and a guesser thousands of accounts. */
export const PIN_CODE_GUESTS: Rate = { most: 5, within: 10 * MINUTE };

/** So long do the others wait for what somebody is to do, in ms: nobody thinks for so long about a card. */
export const ANSWER = 3 * MINUTE;

/** Lines of a table's chat; more than an evening of talk. Whoever comes in is sent all of them. */
export const CHAT = 200;

/** In one deal, two for each trick. With each step all of them are written and go to everybody at the table. */
export const OFFERS = 20;

/** Of a user at one table: nobody writes faster. */
export const CHAT_LINES: Rate = { most: 10, within: 10 * SECOND };
