import { expect, test } from 'vitest';
import { dealOf, replyOf } from '../../../tests/support/deals';
import { Bid } from '../../core/model/Bid';
import { Convention } from '../../core/model/Convention';
import type { Player } from '../../core/model/Player';
import type { Round } from '../../core/model/Round';
import { RoundState } from '../../core/model/RoundState';
import * as StateUtils from '../../core/utils/StateUtils';
import type { Side } from '../game/Side';
import * as RoundUtils from '../game/utils/RoundUtils';
import { RoundLogModel } from './RoundLogModel';
import { RoundStateHelper } from './RoundStateHelper';

const HAND = '♠AKQ7 ♣AK ♦78 ♥78';

const seating = ({ convention: { numPlayers }, roundNum }: Round) => ({
  sideToPlayer: (side: Side) => RoundUtils.toPlayer(side, numPlayers, roundNum),
  playerToSide: (player: Player) => RoundUtils.toSide(player, numPlayers, roundNum),
});

const helperOf = (round: Round, isReplay = false) =>
  new RoundStateHelper({
    round,
    convention: round.convention,
    userPlayer: seating(round).sideToPlayer('South'),
    isReplay,
    ...seating(round),
  });

const logOf = (round: Round) =>
  new RoundLogModel({
    names: { South: 'Me', West: 'West', North: 'North', East: 'East' },
    userPlayer: 0,
    lastScoresBySide: { South: 1 },
    isReplay: false,
    round,
    passRound: 2,
    passMultiplier: 4,
    suitOrder: 'ORDER_3120',
    cardSorting: 'DESCENDING',
    ...seating(round),
  });

/**
 * Plays the first `cards` cards of an all-pass deal with the talon turned up. Everybody plays their first
 * legal card.
 */
function playAllPass(cards: number, numPlayers = 3): RoundState {
  const convention = new Convention({
    ...Convention.createDefault('Sochi'),
    numPlayers,
    pass_show_talon: true,
  });
  const round = new RoundState(dealOf(HAND, { convention }).fields);
  for (const player of [0, 1, 2]) round.appendBid(Bid.createPass(player));
  round.setCurrentBid(new Bid({ is_pass: true }));
  round.setPhaseOpen(false);
  for (let i = 0; i < cards; i++) {
    round.appendMove(round.availableMoves[0]);
    if (i % 3 === 2) round.confirmLastTurn();
  }
  return round;
}

test('the placeholder deal shows nothing and asks nothing', () => {
  const helper = helperOf(StateUtils.dummyState);
  expect([helper.isRoundLoaded, helper.availableMoves, helper.isSkipRoundEnabled]).toEqual([
    false,
    [],
    false,
  ]);
});

test('users see their own hand, and after the confirmed end all hands and the talon', () => {
  const round = playAllPass(30);
  const before = helperOf(playAllPass(4));
  expect(before.hand.South).toHaveLength(8);
  expect([before.hand.West, before.hand.North]).toEqual([undefined, undefined]);
  expect(before.hand_length).toEqual({ South: 8, West: 9, North: 1, East: 9 });

  expect(round.phase).toBe(1000);
  round.setCompleteConfirmed();
  const after = helperOf(round);
  expect(after.hand.West).toHaveLength(10);
  expect(after.hand.North).toEqual(round.talon);
  expect(after.isRoundComplete).toBe(true);
});

test("in all-pass play the talon's card lies on the table with the cards of its trick", () => {
  const round = playAllPass(4);
  const helper = helperOf(round);
  expect(helper.tableCardsBySide).toEqual({ South: round.turns[3], North: round.talon[1] });
  expect(helperOf(playAllPass(6)).tableCardsBySide).toEqual({});
});

test('a player who sits out may skip the deal, but not the two tricks of the talon', () => {
  const sitOut = (cards: number) => {
    const round = playAllPass(cards, 4);
    return helperOf(new RoundState({ ...round.fields, roundNum: 1 }));
  };
  expect(sitOut(3)).toMatchObject({ userPlayer: 3, isSkipRoundEnabled: false, selfCards: [] });
  expect(sitOut(6)).toMatchObject({ isSkipRoundEnabled: true, isConfirmRequired: true });
  expect(sitOut(6).selfBid.is_pass).toBe(true);
});

test.each([
  ['only the user whisted', 'whist', 'pass', false],
  ['both whisted', 'whist', 'whist', true],
  ['only the other defender whisted', 'pass', 'whist', true],
] as const)('whether the user has to confirm the replies if %s', (_, own, other, isRequired) => {
  const round = replyOf(HAND, '006', 2, { own, other }, {});
  expect(helperOf(round).isConfirmRequired).toBe(isRequired);
});

test('the log shows only what everybody knows until the deal is over', () => {
  const playing = logOf(playAllPass(4)).roundLog;
  expect([...playing.hand.North!.values()].flat()).toHaveLength(2);
  expect([playing.hand.West, playing.scoresBySide, playing.passLabel]).toEqual([
    undefined,
    undefined,
    '2, x4',
  ]);
  expect(playing.turns.map((turn) => turn?.moves.map(({ owner }) => owner))).toEqual([[3, 0, 1, 2]]);
  expect(playing.name).toMatchObject({ South: 'Me', North: '-' });

  const ended = logOf(playAllPass(30)).roundLog;
  expect([...ended.hand.South!]).toEqual([
    [3, [31, 30]],
    [1, [17, 16]],
    [2, [21, 20]],
    [0, [7, 6, 5, 0]],
  ]);
  expect([ended.scoresBySide, ended.turns.length]).toEqual([{ South: 1 }, 10]);
});

test('the log of a misère lists the cards that the declarer may still hold', () => {
  const round = new RoundState(replyOf(HAND, 'misere', 2, { own: 'whist', other: 'whist' }, {}).fields);
  expect(logOf(round).misereLog).toBeUndefined();
  round.setPhaseOpen(true);
  const { total_cards, removed_cards } = logOf(round).misereLog!;
  expect([total_cards.length, removed_cards]).toEqual([12, []]);
  round.appendMove(round.availableMoves[0]);
  round.appendMove(round.availableMoves[0]);
  round.appendMove(round.availableMoves[0]);
  expect(logOf(round).misereLog?.removed_cards).toContain(round.turns[2]);
});
