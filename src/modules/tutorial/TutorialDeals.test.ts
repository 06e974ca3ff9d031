import { expect, test } from 'vitest';
import { Bid } from '../../core/model/Bid';
import type { Card } from '../../core/model/Card';
import { Convention } from '../../core/model/Convention';
import { Drop } from '../../core/model/Drop';
import { RoundPhase } from '../../core/model/RoundPhase';
import * as LangUtils from '../../core/utils/LangUtils';
import * as StateUtils from '../../core/utils/StateUtils';
import { BotInput } from '../round/BotInput';
import { CheatHintProvider } from '../round/provider/CheatHintProvider';
import { HintProvider } from '../round/provider/HintProvider';
import { RulesGuard } from '../round/provider/RulesGuard';
import { roundFirst } from './TutorialDeals';

const USER = 0;

test('the bots bid and play as the texts of the lesson expect', async () => {
  const round = StateUtils.deserialize(roundFirst, Convention.createDefault('Sochi'));
  const guard = new RulesGuard({ state: round });
  const hintProvider = new HintProvider({ round, guard, passMultiplier: 1 });
  const { provider } = new BotInput({
    round,
    hintProvider,
    cheatProvider: new CheatHintProvider({ round, guard }),
    isBotPlayer: [false, true, true],
    botLevelByPlayer: [],
    botOffers: false,
    isHurried: true,
  });

  const bids = ['006', '106'];
  const said: (string | undefined)[] = [];
  while (round.phase === RoundPhase.TRADE_START) {
    const bid = round.current === USER ? Bid.create(bids.shift(), USER) : await provider.provideBid();
    said.push(LangUtils.bidToString(bid));
    round.appendBid(bid);
  }
  round.setPhaseTalonShow(true);
  round.setDrop(Drop.create([3, 2]));
  round.setCurrentBid(Bid.create('307', USER));
  while (round.phase === RoundPhase.TRADE_REPLY_CYCLE_START) {
    const reply = await provider.provideBidReply();
    said.push(LangUtils.bidReplyToString(reply));
    round.appendBidReply(reply);
  }
  expect(said).toEqual(['♠ 6', '♣ 6', 'Pass', '♣ 6', 'Pass', 'Whist', 'Pass']);
  expect(await provider.providePhaseOpen()).toBe(true);
  round.setPhaseOpen(true);

  const first: Card[] = [37, 36, 16];
  while (round.remainTricks > 0) {
    const { suggested } = await hintProvider.provideMove();
    round.appendMove(round.current === USER ? (first.shift() ?? suggested.card) : suggested.card);
    round.confirmLastTurn();
  }
  expect(
    LangUtils.prettyPrintList(round.turns.slice(0, 9)),
    'all trumps of the defenders, then the ace of clubs',
  ).toBe('♣8,9,K,A ♥7,9,10,K,A ');
  expect(round.tricks).toEqual([7, 3, 0, 0]);
});
