import { setMaxListeners } from 'node:events';
import { expect, test } from 'vitest';
import type { BotLevel } from '../../src/core/model/BotLevel';
import { Convention } from '../../src/core/model/Convention';
import { MT } from '../../src/core/utils/MersenneTwister';
import type { PlayerRecord } from '../data/PlayersApi';
import { noRoom } from '../support/noRoom';
import { TestClock } from '../support/TestClock';
import { type BotQuestion, botAnswer } from './botAnswer';
import { Table, type TableDependencies } from './Table';

// Each question of a deal listens for its end.
setMaxListeners(0);

const nothing = () => {};

test('a bot that stands in for a professional sees no hands of others', async () => {
  const levels = new Set<`${'person' | 'nobody'}: ${BotLevel}`>();
  const think = (question: BotQuestion) => {
    const player = question.vote?.player ?? table.deal!.actor;
    const { user } = table.seats.find((seat) => table.playerOf(seat) === player)!;
    levels.add(`${user ? 'person' : 'nobody'}: ${question.level}`);
    return botAnswer(question);
  };
  const dependencies = {
    clock: new TestClock(),
    random: new MT(1).randomFloat,
    tables: { save: nothing, remove: nothing },
    bots: { think },
    isHurried: true,
  } as unknown as TableDependencies;
  const convention = Convention.createDefault('Sochi');
  const table = new Table(
    { convention, gameSpecials: 1, league: '2', pinCode: '', longMissingMargin: 20_000, createdBy: 1 },
    dependencies,
    noRoom,
  );
  for (const id of [1, 2]) table.enter({ id, rating: 2100 } as PlayerRecord);
  for (const id of [1, 2]) table.onMessage(id, { type: 'CONFIRM' });
  for (const seat of table.seats) if (seat.user) table.replace(seat);
  await expect.poll(() => table.isGameComplete).toBe(false);
  table.dispose();
  expect([...levels].sort()).toEqual(['nobody: HARD', 'person: NORMAL']);
});
