import type { ReactElement, ReactNode } from 'react';
import type { Signal } from '../../core/utils/Signal';
import type { DailyQuestStatus } from '../dailyquest/DailyQuestStatus';
import type { OnlineLobby } from './TabContentModel';

/** What the home screen needs from online play. */
export interface HomeOnline extends OnlineLobby {
  readonly multiplayerTab: ReactElement;
  readonly isInMatch: boolean;
  /** Emits the id of a table when the user taps a notification about it. */
  readonly joinRoomSignal: Signal<string>;
  /** Whether the user is signed in on this device. Also works without a connection. */
  readonly hasSession: () => Promise<boolean>;
  /** Asks the user to sign in, unless they already are. */
  readonly auth: () => Promise<unknown>;
  /** Takes the user to the table of the saved invitation, or else back to their last table. */
  readonly attemptOnline: () => Promise<unknown>;
  /** Asks whether the user wants to leave their running game for another table. */
  readonly mayLeaveFor: (room: string) => Promise<boolean>;
  /** Leaves the online table. */
  readonly quitGame: () => void;
}

export interface HomeQuest {
  readonly dailyQuestTab: ReactElement;
  readonly dailyQuestStatus: DailyQuestStatus;
}

export interface HomeTutorial {
  readonly isTutorialAttempted: boolean;
  readonly startTutorialGame: (source: 'tutorial_startup' | 'tutorial_alert' | 'tutorial_kb') => void;
}

export interface HomeReward {
  readonly rewardIcon: ReactNode;
  readonly openWheel: () => void;
}

/** What the home screen leads to, apart from the offline game. */
export interface HomeFeatures {
  readonly online: HomeOnline;
  readonly quest: HomeQuest;
  readonly tutorial: HomeTutorial;
  readonly reward: HomeReward;
  readonly energyView: ReactNode;
  /** Opens the rules library. */
  readonly showKnowledge: () => void;
  /** Opens the statistics. `undefined` if there are no statistics yet. */
  readonly navStats: (() => void) | undefined;
  readonly navAbout: () => void;
  /** Whether the app uses a server that is only for development. */
  readonly isDev: boolean;
}
