import { expect, test } from 'vitest';
import { dealAtRandom } from '../../../../tests/support/dealAtRandom';
import { AllPassModeImpl } from '../../model/AllPassModeImpl';
import { Bid } from '../../model/Bid';
import { Convention } from '../../model/Convention';
import { Player } from '../../model/Player';
import { MT } from '../../utils/MersenneTwister';
import * as StateUtils from '../../utils/StateUtils';
import * as ProbeService from './ProbeService';

const convention = Convention.createDefault('Rostov');

const PASSES = {
  trade0: Bid.createPass(0),
  trade1: Bid.createPass(1),
  trade2: Bid.createPass(2),
  current_bid: new Bid({ is_pass: true }),
};

/**
 * Returns the average number of tricks of a player who uses this mode while the other two use the simple
 * rules. Each deal is played three times, with the player in a different seat.
 */
function play(mode: AllPassModeImpl, deals: number): number {
  const random = new MT(1).randomFloat;
  let tricks = 0;
  for (let deal = 0; deal < deals; deal++) {
    const dealt = dealAtRandom(convention, random, deal);
    for (const player of Player.ALL) {
      let round = StateUtils.evaluate(dealt, PASSES);
      while (round.remainTricks > 0) {
        const seatMode = round.current === player ? mode : AllPassModeImpl.Regular;
        round = round.appendCard(ProbeService.calc(round, seatMode).find(Boolean)!.card);
      }
      tricks += round.tricks[player];
    }
  }
  return tricks / (3 * deals);
}

test('a bot takes fewer tricks than simple ones, and even fewer if it sees all cards', () => {
  const honest = play(AllPassModeImpl.Probe(true), 20);
  const cheating = play(AllPassModeImpl.Cheat(true), 20);
  expect(honest).toBeLessThan(3.2);
  expect(cheating).toBeLessThan(honest);
});
