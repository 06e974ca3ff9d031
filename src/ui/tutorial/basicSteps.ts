import { Bid } from '../../core/model/Bid';
import type { Card } from '../../core/model/Card';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundState } from '../../core/model/RoundState';
import type { UserAction } from '../../core/model/UserAction';
import { getHighestBid, isEqual } from '../../core/utils/StateTradeUtils';
import type { TextKey } from '../../modules/locale/LanguageTranslations';
import type { TutorialBlock } from './TutorialBlock';

/** The deal as the lesson follows it. */
export interface Lesson {
  readonly round: RoundState;
  /** What the deal waits for from the user. */
  readonly enabledFor: UserAction;
}

/** What the mentor says, with what the user is to do next. */
export interface Speech {
  readonly text: TextKey;
  readonly caption?: TextKey;
  /** The one that the text names. */
  readonly card?: Card;
  /** It is about the cards in the middle of the table, and stands above them. */
  readonly isHigh?: boolean;
  /** A hand shows how to choose the bid that is asked for. */
  readonly hasGesture?: boolean;
}

interface TutorialStep extends Speech {
  /** What has to happen before, one after the other. */
  readonly moments: readonly ((lesson: Lesson) => boolean)[];
  /** These blink. */
  readonly cards?: readonly Card[];
  readonly block?: TutorialBlock;
}

const isAt =
  (phase: RoundPhase) =>
  ({ round }: Lesson): boolean =>
    round.phase === phase;

const isAsked =
  (type: UserAction['type']) =>
  ({ enabledFor }: Lesson): boolean =>
    enabledFor.type === type;

const bid = (text: string): TutorialBlock => ({ type: 'BID', bid: Bid.create(text) });

const CLUBS = Bid.create('106');

/** From the first bid to the first card. */
export const STEPS_BEFORE_PLAY: readonly TutorialStep[] = [
  {
    moments: [isAt(RoundPhase.TRADE_START)],
    text: 'TUTORIAL_FLOW_BASIC_CARDS',
    caption: 'TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_BID',
    cards: [15, 16, 27, 34, 35, 36, 37],
    block: bid('006'),
  },
  {
    moments: [({ round }) => isEqual(getHighestBid(round), CLUBS), isAsked('BID')],
    text: 'TUTORIAL_FLOW_BASIC_EXPLAIN_BOT_ACTION',
    caption: 'TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_BID',
    block: bid('106'),
  },
  {
    moments: [isAt(RoundPhase.TRADE_CYCLE_COMPLETE)],
    text: 'TUTORIAL_FLOW_BASIC_TRADE_OVER',
    caption: 'TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_TAP',
  },
  {
    // The end of the trade is confirmed first, then the talon.
    moments: [isAsked('CONFIRM'), isAsked('NONE'), isAsked('CONFIRM')],
    text: 'TUTORIAL_FLOW_BASIC_EXPLAIN_TALON',
    isHigh: true,
    caption: 'TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_TAP',
  },
  {
    moments: [isAt(RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED)],
    text: 'TUTORIAL_FLOW_BASIC_EXPLAIN_DROP',
    isHigh: true,
    caption: 'TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_DROP',
    cards: [3, 2],
    block: { type: 'DROP', cards: [3, 2] },
  },
  {
    moments: [isAt(RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED)],
    text: 'TUTORIAL_FLOW_BASIC_EXPLAIN_CONTRACT',
    caption: 'TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_BID_FINAL',
    hasGesture: true,
    block: bid('307'),
  },
  {
    moments: [({ round }) => round.player !== undefined],
    text: 'TUTORIAL_FLOW_BASIC_EXPLAIN_TRADE_COMPLETE',
    caption: 'TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_TAP',
  },
];

/** The user's cards in the first tricks. Later he plays as he likes. */
export const FIRST_CARDS: readonly Card[] = [37, 36, 16];

export const LAST_SPEECH: Speech = {
  text: 'TUTORIAL_FLOW_BASIC_ROUND_COMPLETE',
  caption: 'TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_ROUND_COMPLETE',
};
