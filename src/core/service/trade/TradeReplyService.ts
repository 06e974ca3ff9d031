import * as SimpleAB from '../../generator/SimpleAB';
import type { BidReplyValue } from '../../model/BidReply';
import { BidReply } from '../../model/BidReply';
import { Card } from '../../model/Card';
import { Player } from '../../model/Player';
import type { Round } from '../../model/Round';
import { Suit } from '../../model/Suit';
import { roundTo } from '../../utils/NumberUtils';
import { isDummy } from '../../utils/PlayerUtils';
import * as StatePlayerUtils from '../../utils/StatePlayerUtils';
import * as StateTradeUtils from '../../utils/StateTradeUtils';
import type { PhaseOpenEstimate, ReplyEstimate, ReplyReasonDescription } from './ReplyEstimate';
import type { REPLY_REASONS } from './ReplyReason';
import * as TradeTools from './TradeTools';

type Reason = keyof typeof REPLY_REASONS;

interface Choice {
  readonly isWhist: boolean;
  readonly reason: Reason;
  readonly description?: ReplyReasonDescription;
}

interface Defence {
  /** Expected tricks, counting at most one for each suit. */
  readonly tricks: number;
  /**
   * Number of tricks that the defender's trumps take even if one other player holds all the remaining trumps.
   */
  readonly trumpTricks: number;
  /** A reason to whist even if the expected tricks alone are too few. */
  readonly prefersWhist?: Reason & ReplyReasonDescription;
}

/**
 * Decides whether the current defender whists, and whether the whist would be open. With `isBeginner`,
 * contracts of six are whisted less often.
 */
export function calc(
  round: Round,
  isBeginner = false,
): ReplyEstimate & { readonly state: PhaseOpenEstimate } {
  const { isWhist, reason, description } = decide(round, isBeginner);
  return {
    bid: createReply(round, isWhist),
    reason: { type: reason },
    description,
    state: calcIsOpen(round),
  };
}

function decide(round: Round, isBeginner: boolean): Choice {
  const { numPlayers, halfwhist } = round.convention;
  const other = getOtherReply(round);
  const isHalfWhist = StatePlayerUtils.getBidReply(round, round.current).is_halfwhist;
  if (isHalfWhist && other === 'whist') return pass('FORCED_HALFWHIST_TO_PASS');
  if (round.is_misere) return whist('FORCED_MISERE_WHISTED');
  if (round.is_stalingrad && numPlayers !== 2) return whist('FORCED_STALINGRAD_WHISTED');
  if (isDummy(round.current, round)) return pass('FORCED_DUMMY_PASS');

  const choice = choose(round, other, isBeginner);
  if (
    numPlayers === 2 &&
    halfwhist &&
    round.current_bid.bc <= 7 &&
    createReply(round, choice.isWhist).is_pass
  ) {
    return pass('FORCED_PASS_TO_HALFWHIST_2_PLAYERS');
  }
  return choice;
}

/** The other defender's reply. */
function getOtherReply(round: Round): BidReplyValue {
  const before = Player.after(round.current, 2);
  const other = before === round.player ? Player.after(before, 2) : before;
  const reply = StatePlayerUtils.getBidReply(round, other);
  return reply.is_active ? reply.value() : 'not_set';
}

function createReply(round: Round, isWhist: boolean): BidReply {
  const owner = round.current;
  if (isWhist) return new BidReply({ is_whist: true, owner });
  if (StateTradeUtils.isHalfWhistAllowed(round)) return new BidReply({ is_halfwhist: true, owner });
  if (StateTradeUtils.isHalfWhistReply(round)) return new BidReply({ is_pass_confirm: true, owner });
  return new BidReply({ is_pass: true, owner });
}

function estimate(round: Round, other: BidReplyValue): Defence {
  const { trump, convention } = round;
  const cards = StatePlayerUtils.getHandCards(round, round.current);
  const trumps = Card.ofSuit(cards, trump);
  const missing = Card.ofSuit(Card.CARDS, trump).filter((card) => !trumps.includes(card));
  const trumpTricks = SimpleAB.calc(trumps, missing, [], false, true).tricks;
  const sides = TradeTools.calcHandWeight(cards, false).suits.filter((_, suit) => suit !== trump);
  const tricks = sides.reduce((sum, suit) => sum + Math.min(suit.take_mean, 1), Math.min(trumpTricks, 1));

  let prefersWhist: Defence['prefersWhist'];
  const canRuff = trumps.length > 0 && sides.some((suit) => suit.length === 0);
  const isAlone = other !== 'whist' && other !== 'passconfirm';
  if (round.first_round !== round.player && isAlone && (canRuff || trumpTricks >= 1)) {
    prefersWhist = 'PREFER_WHIST_SPECIAL';
  }
  if (trumps.length >= 4 && trumpTricks > 1) prefersWhist = 'PREFER_WHIST_HIGH_TRUMP';
  if (convention.numPlayers === 2) prefersWhist = 'PREFER_WHIST_2_PLAYERS';
  return { tricks: roundTo(tricks, 3), trumpTricks, prefersWhist };
}

const whist = (reason: Reason): Choice => ({ isWhist: true, reason });
const pass = (reason: Reason): Choice => ({ isWhist: false, reason });

function choose(round: Round, other: BidReplyValue, isBeginner: boolean): Choice {
  const { current_bid, convention } = round;
  const { gentlemen, numPlayers } = convention;
  // With the option `gentlemen`, the defenders share the whists if the contract fails, so it is enough if one
  // of them whists.
  if (gentlemen && other === 'whist' && current_bid.bc <= 8) return pass('PASS_GENTLEMEN');

  const defence = estimate(round, other);
  const { prefersWhist } = defence;
  const choice = chooseByTricks(round, defence, other, isBeginner);
  if (choice.isWhist) return { ...choice, description: prefersWhist };
  if (prefersWhist && other !== 'whist' && current_bid.bc <= 7) return whist(prefersWhist);
  const leavesWhist = gentlemen && other === 'not_set' && numPlayers !== 2;
  return leavesWhist ? { ...choice, description: 'PREFER_PASS_GENTLEMEN' } : choice;
}

function chooseByTricks(round: Round, defence: Defence, other: BidReplyValue, isBeginner: boolean): Choice {
  switch (round.current_bid.bc) {
    case 7:
      return chooseAtSeven(round, defence, other);
    case 8:
      return chooseAtEight(defence, other);
    case 9:
      return chooseAtNine(defence, other);
    case 10:
      return chooseAtTen(round, defence, other);
    default:
      return chooseAtSix(round, defence, other, isBeginner);
  }
}

function chooseAtSix(
  { convention }: Round,
  { tricks, trumpTricks }: Defence,
  other: BidReplyValue,
  isBeginner: boolean,
): Choice {
  if (other === 'whist') {
    return tricks >= 2.5 || trumpTricks >= 2
      ? whist('WHIST_610_GOOD_HAND_PREV_WHIST')
      : pass('PASS_620_BAD_HAND_PREV_WHIST');
  }
  if (other === 'halfwhist') {
    return tricks > 2 || trumpTricks >= 2 || (tricks >= 2 && trumpTricks >= 1)
      ? whist('WHIST_630_GOOD_HAND_PREV_HALFWHIST')
      : pass('PASS_640_BAD_HAND_PREV_HALFWHIST');
  }
  if (other === 'pass' && (convention.halfwhist || !isBeginner)) {
    return tricks >= (isBeginner ? 2.5 : 2) || trumpTricks >= 2
      ? whist('WHIST_650_GOOD_HAND_PREV_PASS')
      : pass('PASS_660_BAD_HAND_PREV_PASS');
  }
  return tricks >= 3 || trumpTricks >= 2
    ? whist('WHIST_670_GOOD_HAND_DEFAULT')
    : pass('PASS_680_BAD_HAND_DEFAULT');
}

function chooseAtSeven(
  { convention }: Round,
  { tricks, trumpTricks }: Defence,
  other: BidReplyValue,
): Choice {
  if (other === 'whist') {
    return tricks >= 1.75 || trumpTricks > 0
      ? whist('WHIST_710_GOOD_HAND_PREV_WHIST')
      : pass('PASS_720_BAD_HAND_PREV_WHIST');
  }
  if (other === 'halfwhist') {
    return tricks >= 1.25 || trumpTricks > 0
      ? whist('WHIST_730_GOOD_HAND_PREV_HALFWHIST')
      : pass('PASS_740_BAD_HAND_PREV_HALFWHIST');
  }
  if (other === 'pass' && convention.halfwhist) {
    return tricks >= 1.25 || trumpTricks > 0
      ? whist('WHIST_750_GOOD_HAND_PREV_PASS')
      : pass('PASS_760_BAD_HAND_PREV_PASS');
  }
  return tricks >= 2 || trumpTricks > 0
    ? whist('WHIST_770_GOOD_HAND_DEFAULT')
    : pass('PASS_780_BAD_HAND_DEFAULT');
}

function chooseAtEight({ tricks, trumpTricks }: Defence, other: BidReplyValue): Choice {
  if (other === 'whist') {
    return tricks >= 2.5 || trumpTricks > 0
      ? whist('WHIST_810_GOOD_HAND_PREV_WHIST')
      : pass('PASS_820_BAD_HAND_PREV_WHIST');
  }
  if (other === 'pass') {
    return (tricks > 0 && trumpTricks > 0) || tricks > 1
      ? whist('WHIST_830_GOOD_HAND_PREV_PASS')
      : pass('PASS_840_BAD_HAND_PREV_PASS');
  }
  return tricks >= 2.5 || trumpTricks > 0
    ? whist('WHIST_850_GOOD_HAND_DEFAULT')
    : pass('PASS_860_BAD_HAND_DEFAULT');
}

/**
 * A contract of nine is usually made, because the defenders' high cards fall to trumps or to a long suit. So
 * it takes a sure trump trick, or many expected ones, to whist it.
 */
function chooseAtNine({ tricks, trumpTricks }: Defence, other: BidReplyValue): Choice {
  if (other === 'whist') return pass('PASS_910_PREV_WHIST');
  const isGood = tricks >= 3 || trumpTricks > 0;
  if (other === 'pass') {
    return isGood ? whist('WHIST_920_GOOD_HAND_PREV_PASS') : pass('PASS_930_BAD_HAND_PREV_PASS');
  }
  return isGood ? whist('WHIST_940_GOOD_HAND_DEFAULT') : pass('PASS_950_BAD_HAND_DEFAULT');
}

function chooseAtTen(round: Round, { trumpTricks }: Defence, other: BidReplyValue): Choice {
  if (round.convention.check_10) return whist('FORCED_CHECK_10');
  if (other === 'whist') return pass('PASS_1010_PREV_WHIST');
  const isGood = trumpTricks > 0 || canCashAce(round);
  if (other === 'pass') {
    return isGood ? whist('WHIST_1020_GOOD_HAND_PREV_PASS') : pass('PASS_1030_BAD_HAND_PREV_PASS');
  }
  return isGood ? whist('WHIST_1040_GOOD_HAND_DEFAULT') : pass('PASS_1050_BAD_HAND_DEFAULT');
}

/** Whether the current defender leads the first trick and has an ace that nobody can trump. */
const canCashAce = (round: Round): boolean =>
  round.trump === Suit.NO_TRUMP &&
  round.first_round === round.current &&
  StatePlayerUtils.getHandCards(round, round.current).some((card) => Card.face(card) === 7);

function calcIsOpen(round: Round): PhaseOpenEstimate {
  const { trump, current_bid, convention } = round;
  const { numPlayers, gentlemen } = convention;
  if (numPlayers === 2) return { value: true, reason: 'FORCED_2_PLAYERS' };
  // Against contracts as high as this, the defender always wants to play with open cards.
  if (current_bid.bc >= (gentlemen ? 8 : 9)) return { value: true, reason: 'HAVE_HOLE' };

  const cards = StatePlayerUtils.getHandCards(round, round.current);
  const trumps = Card.ofSuit(cards, trump).length;
  const sides = Suit.ALL.filter((suit) => suit !== trump).map((suit) => Card.ofSuit(cards, suit).length);
  const shortest = Math.min(...sides);
  if (shortest <= 1 && trumps > 0 && gentlemen && round.first_round !== round.player) {
    return { value: false, reason: shortest === 0 ? 'CLOSED_NON_TRUMP_EMPTY' : 'HAVE_HOLE' };
  }
  if (trumps >= 4) return { value: false, reason: 'HAVE_MANY_TRUMPS' };
  return { value: true, reason: 'DEFAULT' };
}
