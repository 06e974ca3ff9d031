import { expect, test } from 'vitest';
import { Convention } from '../../../core/model/Convention';
import type { Player } from '../../../core/model/Player';
import { RoundState } from '../../../core/model/RoundState';
import { noop } from '../../../core/utils/CallbackUtils';
import { Signal } from '../../../core/utils/Signal';
import { HardHintProvider } from '../../../modules/round/provider/HardHintProvider';
import type { UserType } from '../UserType';
import { RemoteBotHandler } from './RemoteBotHandler';

test('a bot that sees all hands never stands in for a player', () => {
  const convention = Convention.createDefault('Sochi');
  const handler = new RemoteBotHandler({
    convention,
    league: '2',
    isBotPlayer: [false, true, true],
    playerToUser: (player) => (player === 2 ? undefined : ({} as UserType)),
    isRoundLoaded: true,
    messageSignal: new Signal(),
    send: noop,
  });
  const seesAll = (player: Player) => {
    handler.round = new RoundState({ convention, first_round: player });
    return handler.botProvider.actualProvider instanceof HardHintProvider;
  };
  expect([seesAll(1), seesAll(2)]).toEqual([false, true]);
});
