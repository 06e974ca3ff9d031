import { Bid } from '../../core/model/Bid';
import type { Card } from '../../core/model/Card';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundState } from '../../core/model/RoundState';
import type { UserAction } from '../../core/model/UserAction';
import { getHighestBid, isEqual } from '../../core/utils/StateTradeUtils';
import type { TextKey } from '../../modules/locale/LanguageTranslations';
import type { TutorialBlock } from './TutorialBlock';

/** What the mentor needs to know about the deal. */
export interface Lesson {
  readonly round: RoundState;
  /** What the user is being asked now. */
  readonly enabledFor: UserAction;
}

/** A text of the mentor, and how it is shown. */
export interface Speech {
  readonly text: TextKey;
  readonly caption?: TextKey;
  /** The card whose name is inserted into the mentor's text. */
  readonly card?: Card;
  /** Places the mentor's text higher than usual, because it is about the cards in the middle of the table. */
  readonly isHigh?: boolean;
  /** Shows an animated pointing hand that explains how to choose the required bid. */
  readonly hasGesture?: boolean;
}

interface TutorialStep extends Speech {
  /** Conditions that have to come true one after the other before the mentor's text appears. */
  readonly moments: readonly ((lesson: Lesson) => boolean)[];
  /** The cards that blink while the mentor's text is shown. */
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

/** The steps of the lesson from the first bid to the first card. */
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
    // The user first confirms the end of the bidding, and then the talon. The text appears with the talon.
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

/** The cards that the user has to play in the first tricks. After these, they may play any card. */
export const FIRST_CARDS: readonly Card[] = [37, 36, 16];

export const LAST_SPEECH: Speech = {
  text: 'TUTORIAL_FLOW_BASIC_ROUND_COMPLETE',
  caption: 'TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_ROUND_COMPLETE',
};
