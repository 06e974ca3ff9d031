import { Bid } from '../../src/core/model/Bid';
import { BidReply, type BidReplyValue } from '../../src/core/model/BidReply';
import { Card } from '../../src/core/model/Card';
import { Convention } from '../../src/core/model/Convention';
import { Drop } from '../../src/core/model/Drop';
import type { Player, Seats } from '../../src/core/model/Player';
import { RoundFields, type RoundInit } from '../../src/core/model/RoundFields';
import { RoundSnapshot } from '../../src/core/model/RoundSnapshot';

const SUITS = '♠♣♦♥';
const FACES = ['7', '8', '9', '10', 'J', 'Q', 'K', 'A'];

/** Reads cards from a text like "♠AKQ7 ♥109" and sorts them from low to high. */
export function cards(text: string): Card[] {
  return (text.match(/[♠♣♦♥][^♠♣♦♥]*/g) ?? [])
    .flatMap((suit) =>
      (suit.match(/10|[789JQKA]/g) ?? []).map((face) => SUITS.indexOf(suit[0]) * 10 + FACES.indexOf(face)),
    )
    .sort((a, b) => a - b);
}

/** Creates a deal in which seat 0 has these cards. The talon can be given in `init`. The rest is arbitrary. */
export function dealOf(hand: string, init: Partial<RoundInit> = {}): RoundSnapshot {
  const player0 = cards(hand);
  const talon = init.talon ?? [];
  const rest = Card.CARDS.filter((card) => !player0.includes(card) && !talon.includes(card));
  return new RoundSnapshot(
    RoundFields.create({
      convention: Convention.createDefault('Sochi'),
      first_round: 0,
      player0,
      player1: rest.slice(0, 10),
      player2: rest.slice(10, 20),
      talon: [...talon, ...rest.slice(20)],
      ...init,
    }),
  );
}

const bySeat = <T>(create: (player: Player) => T): Seats<T> => [create(0), create(1), create(2)];

/**
 * Creates a deal in which seat 0 has to reply to a contract. If `declarer` is 2, seat 0 is the first defender
 * to reply, otherwise the second.
 */
export function replyOf(
  hand: string,
  contract: string,
  declarer: 1 | 2,
  replies: { readonly own?: BidReplyValue; readonly other?: BidReplyValue },
  init: Partial<RoundInit>,
): RoundSnapshot {
  const trade = bySeat((player) => Bid.create(player === declarer ? contract : 'pass', player));
  const answers = bySeat((player) =>
    player === declarer ? undefined : player === 0 ? replies.own : replies.other,
  );
  const round = dealOf(hand, init);
  return round.with({
    trade,
    trade_highest: trade,
    is_phase_talon_show: true,
    drop: Drop.create(round.talon),
    current_bid: Bid.create(contract, declarer),
    trade_reply: bySeat((player) => BidReply.create(answers[player], player)),
  });
}

/**
 * Creates a deal whose cards are being played, as seat 0 sees it. `hand` is what seat 0 had before the first
 * trick. The other hands are empty, unless `init` has them. `played` lists the cards played so far, in order.
 * The contract "pass" stands for all-pass.
 */
export function playOf(
  hand: string,
  contract: string,
  declarer: Player,
  played = '',
  init: Partial<RoundInit> = {},
): RoundSnapshot {
  const isAllPass = contract === 'pass';
  const trade = bySeat((player) => Bid.create(player === declarer ? contract : 'pass', player));
  const round = dealOf(hand, { player1: [], player2: [], ...init });
  return round.with({
    trade,
    trade_highest: trade,
    current_bid: isAllPass ? new Bid({ is_pass: true }) : Bid.create(contract, declarer),
    trade_reply: bySeat((player) =>
      BidReply.create(isAllPass || player === declarer ? undefined : 'whist', player),
    ),
    is_phase_talon_show: isAllPass ? undefined : true,
    is_phase_open: init.is_phase_open ?? false,
    drop: isAllPass ? undefined : Drop.create(round.talon),
    turns: played.split(' ').flatMap(cards),
  });
}
