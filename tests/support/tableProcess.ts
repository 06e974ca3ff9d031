// Players in a process of their own: one for each session token, three at a table. They play very long games.
// When asked, they report how long the server took to react to each of their answers, in ms.
import { ScriptedPlayer } from '../../server/support/ScriptedPlayer';

const [url, ...tokens] = process.argv.slice(2) as [string, ...string[]];
const people = tokens.map((token) => new ScriptedPlayer({ url, token, thinkingTime: 50 }));
for (let seat = 0; seat < people.length; seat += 3) {
  const [host, ...guests] = people.slice(seat, seat + 3) as [ScriptedPlayer, ...ScriptedPlayer[]];
  const table = await host.create({ convention: { pool: 1000 } });
  for (const guest of guests) await guest.join(table);
  for (const player of [host, ...guests]) player.confirm();
  await host.until(() => host.state.isStarted === true);
}

process.on('message', () => process.send!(people.flatMap(({ delays }) => delays.splice(0))));
process.send!('playing');
