import { Card } from '../model/Card';
import { CardSet } from '../model/CardSet';
import type { Move } from '../model/Move';
import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import { RoundPhase } from '../model/RoundPhase';
import type { Turn } from '../model/Turn';
import { AppError } from './AppError';
import { isDummy } from './PlayerUtils';
import { hasTalon } from './StatePlayerUtils';
import { defenders, getHighestBid, isEqual, isGreater, isWhistOpenForced } from './StateTradeUtils';

/** Returns what is wrong with a deal that comes from a record or a message, or `undefined` if nothing is. */
export const validateCreated = (round: Round): AppError | undefined =>
  validate(round, [checkFirstPlayer, checkPhase, checkDeal, checkOpenHands, checkBids, checkTricks]);

/** Returns why a bot's guess at the hidden cards is impossible, or `undefined` if it is possible. */
export const validateEvaluated = (round: Round): AppError | undefined =>
  validate(round, [checkDeal, checkOpenHands]);

/** Returns why the solver can't take a bot's guess at the hidden cards, or `undefined` if it can. */
export const validateFinal = (round: Round): AppError | undefined =>
  validate(round, [checkDeal, checkOpenHands, checkEqualHands]);

/** A text for developers that says which rule a deal breaks, or `undefined` if it breaks none. */
type Fault = string | undefined;

function validate(round: Round, checks: readonly ((round: Round) => Fault)[]): AppError | undefined {
  try {
    for (const check of checks) {
      const fault = check(round);
      if (fault) return new AppError(500, fault);
    }
    return undefined;
  } catch (error) {
    // A check can also throw, because some values can't be derived from an impossible deal.
    return new AppError(500, String((error as Error).message), error);
  }
}

/**
 * Checks the seat of the first hand. This has to be the first check, because all other seats are counted from
 * it.
 */
function checkFirstPlayer({ first_round }: Round): Fault {
  return Player.ALL.includes(first_round)
    ? undefined
    : `'First round must be 0,1,2 and it is = ${first_round}'`;
}

/** The possible replies of the first and the second defender while one of them still has to answer. */
const OPEN_REPLIES = [
  'not_set not_set',
  'pass not_set',
  'whist not_set',
  'pass halfwhist',
  'whist halfwhist',
];

/** Checks that the bids, the replies and the contract fit the phase of the deal. */
function checkPhase(round: Round): Fault {
  const { phase, trade, trade_reply } = round;
  const isBidMissing = trade.some((bid) => !bid.is_active);
  const isReplyMissing = trade_reply.some((reply) => !reply.is_active);
  const hasPass = trade_reply.some((reply) => reply.is_pass || reply.is_halfwhist);
  const hasWhist = trade_reply.some((reply) => reply.is_whist);
  const isAnswered = trade_reply.some((reply) => reply.is_active);
  const replies = defenders(round)
    .map((player) => trade_reply[player].value())
    .join(' ');

  const when = (isBroken: boolean, text: string): Fault => (isBroken ? `'${text}'` : undefined);
  const needsDeclarer = () =>
    when(round.player === undefined, 'Player must be set for this phase') ??
    when(!round.drop, 'Drop must be set for current phase');
  const needsContract = () =>
    when(!round.current_bid.is_active, 'Current bid must be set at the end of trade');
  const needsNoContract = () =>
    when(round.current_bid.is_active, 'Current bid must not be set befor trade end');
  const needsChoice = (field: 'is_phase_talon_show' | 'is_phase_open', isMade: boolean) =>
    when(
      (round[field] !== undefined) !== isMade,
      `${field} must be ${isMade ? 'true/false' : 'null'} for given phase ${RoundPhase.toString(phase)}`,
    );

  switch (phase) {
    case RoundPhase.TRADE_START:
      return (
        when(isBidOutOfTurn(round), 'Bids must be made in turn') ??
        when(isAnswered, 'Contract start phase must not have bid reply set') ??
        needsChoice('is_phase_talon_show', false) ??
        needsChoice('is_phase_open', false) ??
        needsNoContract()
      );
    case RoundPhase.TRADE_CYCLE_COMPLETE:
    case RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED:
    case RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED: {
      const isTalonShown = phase !== RoundPhase.TRADE_CYCLE_COMPLETE;
      const name = RoundPhase.toString(phase);
      return (
        needsChoice('is_phase_talon_show', isTalonShown) ??
        needsChoice('is_phase_open', false) ??
        (isTalonShown
          ? when(getHighestBid(round).is_pass, 'Player must be set for this phase')
          : needsNoContract()) ??
        when(
          isAnswered || isBidMissing,
          `Contract estimation phase (${name}) must not have bid reply set and must have all bid set`,
        )
      );
    }
    case RoundPhase.TRADE_REPLY_CYCLE_START:
      return (
        needsChoice('is_phase_talon_show', true) ??
        needsChoice('is_phase_open', false) ??
        when(isBidMissing, 'Trade reply phase must have bid set') ??
        when(!OPEN_REPLIES.includes(replies), 'Trade reply phase must have a defender to answer')
      );
    case RoundPhase.TRADE_REPLY_PHASE_SELECT:
      return (
        needsChoice('is_phase_talon_show', true) ??
        needsChoice('is_phase_open', false) ??
        when(!isReplyMissing || !isAnswered, 'Phase select must have one player and two defenders')
      );
    case RoundPhase.WHIST_OPEN: {
      // Normally one defender has passed. Both can only have whisted if the rules force open whist.
      const isPassMissing = !hasPass && !isWhistOpenForced(round);
      return (
        needsDeclarer() ??
        needsContract() ??
        when(
          !isReplyMissing || isPassMissing || !hasWhist,
          'Open game must have one player and two defenders: one whist and one pass',
        ) ??
        needsChoice('is_phase_talon_show', true) ??
        needsChoice('is_phase_open', true)
      );
    }
    case RoundPhase.WHIST_CLOSED:
      return (
        needsDeclarer() ??
        needsContract() ??
        when(
          !isReplyMissing || !hasWhist,
          'Closed game must have one player and two defenders: at least one whist',
        ) ??
        needsChoice('is_phase_talon_show', true) ??
        needsChoice('is_phase_open', true)
      );
    case RoundPhase.MISERE:
      return (
        needsDeclarer() ??
        needsContract() ??
        when(
          !isReplyMissing || !hasWhist || hasPass,
          'Misere game must have one player and two defenders: both whist',
        ) ??
        needsChoice('is_phase_talon_show', true) ??
        needsChoice('is_phase_open', true)
      );
    case RoundPhase.PASSOUT:
      return (
        needsContract() ??
        needsChoice('is_phase_open', true) ??
        when(!!round.drop, 'Drop must be null for all pass round') ??
        when(round.player !== undefined, 'Player must be null for all pass round') ??
        when(isAnswered, 'All pass game must not have bid reply set')
      );
    default:
      return undefined;
  }
}

/** Whether a seat has bid before its turn. */
function isBidOutOfTurn({ first_round, trade }: Round): boolean {
  const [first, second, third] = [0, 1, 2].map((steps) => trade[Player.after(first_round, steps)].is_active);
  return (second && !first) || (third && !second);
}

/**
 * Checks that no card occurs twice, and that each seat dropped and played only cards of its own, if these are
 * known.
 */
function checkDeal(round: Round): Fault {
  const { drop, player, talon, turns } = round;
  const hands = [round.player0, round.player1, round.player2];
  const ownCards = hands[round.current].length;
  if (ownCards !== 10 && ownCards !== 0) return 'assertStr';

  const twice = findTwice([...hands, talon]);
  if (twice !== undefined) {
    const texts = [...hands, talon].map((cards) => `\\n[${cards}]`);
    return `'Card ${Card.toString(twice)} belongs to 2 or more hands ${texts.join('')}'`;
  }
  const playedTwice = findTwice([turns]);
  if (playedTwice !== undefined) return `'Card ${Card.toString(playedTwice)} is played twice'`;

  /**
   * All cards that each seat has held in this deal, including the talon for the declarer. The list is empty
   * if some of them are hidden.
   */
  const known = hands.map((cards, seat) => {
    if (seat !== player) return cards;
    return cards.length > 0 && talon.length > 0 ? [...cards, ...talon] : [];
  });
  const sets = known.map(CardSet.of);
  if (drop && player !== undefined && known[player].length > 0) {
    const isForeign = (card: Card) => card !== Card.HIDDEN && !CardSet.has(sets[player], card);
    if (drop.cards.some(isForeign)) return "'Drop cards should belong to player or talon hands'";
  }

  for (const trick of round.turn_history) {
    for (const move of trick.moves) {
      const { card, owner } = move;
      if (drop?.cards.includes(card)) {
        return `'${describe(trick, move)} that contains card that belongs to drop [${drop.cards}]'`;
      }
      const isKnown = known[owner].length === 10 || known[owner].length === 12;
      if (isKnown && !CardSet.has(sets[owner], card)) {
        const holder = `player ${owner} [${known[owner]}]`;
        return `'${describe(trick, move)} that contains card that does not belong to ${holder} ${round.print()}'`;
      }
    }
  }

  // `suit_out` and `cards_out` are only read because they throw an error if a card was played illegally.
  for (const hand of round.hands) [hand.suit_out, hand.cards_out].flat();
  return undefined;
}

const describe = (trick: Turn, { card, owner }: Move): string =>
  `Turn ${trick} has move card: ${card}\nowner: ${owner}`;

/** Returns the lowest card that occurs twice in the lists, if there is one. */
function findTwice(lists: readonly (readonly Card[])[]): Card | undefined {
  let seen = CardSet.EMPTY;
  let twice: Card | undefined;
  for (const cards of lists) {
    for (const card of cards) {
      if (CardSet.has(seen, card) && !(twice !== undefined && twice < card)) twice = card;
      seen = CardSet.add(seen, card);
    }
  }
  return twice;
}

/**
 * Checks that the hands of seats 0 and 1 are known in open whist. Only the declarer's may be hidden. If an
 * offer is made before the first card, nothing is checked during the vote, because the declarer doesn't see
 * the defenders' cards yet.
 */
function checkOpenHands(round: Round): Fault {
  const isOfferBeforeLead = round.hasActiveOffer && round.turns.length === 0;
  if (!round.is_cards_open || isOfferBeforeLead) return undefined;
  const isFaulty = (cards: readonly Card[], seat: Player) => {
    const isHidden = seat === round.player && (seat !== round.current || cards.length === 0);
    return cards.length !== 10 && !isHidden;
  };
  const seat = [round.player0, round.player1].findIndex(isFaulty);
  return seat === -1 ? undefined : `'Hand length for open game must be 10 for defenders ${seat}'`;
}

function checkBids(round: Round): Fault {
  const { player, current_bid } = round;
  if (round.turns.length > 0 && player === round.current && round.drop?.cards.length !== 2) {
    return "'Must specify drop for player because current is player and game started'";
  }

  const highest = getHighestBid(round);
  const declarer = player ?? highest.owner;
  if (declarer === undefined) return undefined;
  if (player === undefined && current_bid.is_active && !current_bid.is_pass) {
    return "'Player must be set for this phase'";
  }
  const own = round.trade_highest[declarer];
  if (!isEqual(own, highest) && !(own.is_misere && highest.is_misere)) {
    return "'Player highest bid must be equal to current highest bid'";
  }
  if (player !== undefined && !isEqual(current_bid, own) && !isGreater(current_bid, own)) {
    return "'Current bid must be greater than or equal to player highest bid'";
  }
  return undefined;
}

/** Checks that there are ten tricks at most, and that each seat has a card for every trick to come. */
function checkTricks(round: Round): Fault {
  const given = round.tricks.reduce((sum, count) => sum + count);
  if (round.isSkipped ? given !== 10 : given > 10) return "'Tricks must add up to ten'";
  if (round.phase === RoundPhase.COMPLETE) return undefined;
  if (round.phase < RoundPhase.TRADE_COMPLETE && round.turns.length > 0) {
    return "'Cards must not be played before trade end'";
  }
  const { drop, talon, turn_history } = round;
  const wanted = 10 - turn_history.filter((trick) => trick.take !== undefined).length;
  const seat = round.hands.findIndex(({ owner, deal, hand }) => {
    const isDeclarer = hasTalon(round, owner);
    const isHidden = deal.length === 0 || (isDeclarer && (talon.length === 0 || drop?.isDummy));
    const isOut = round.is_allpass && isDummy(owner, round) && owner !== round.current;
    const isToDrop = isDeclarer && round.phase === RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED;
    return !isHidden && !isOut && hand.length !== wanted + (isToDrop ? 2 : 0);
  });
  return seat === -1 ? undefined : `'Player ${seat} must hold a card for each trick to come'`;
}

/**
 * Checks that all hands have the same number of cards. Cards of the trick in progress count as still held.
 */
function checkEqualHands(round: Round): Fault {
  const hands = round.hands.map((hand) => hand.hand);
  if (hands.every((cards) => cards.length === hands[0].length)) return undefined;
  const texts = hands.map((cards) => `[${cards}]`).join(' ');
  return `'Hand lengths must be equal for final evaluation: ${texts}, table: [${round.table_cards}]'`;
}
