import type { ReactElement, ReactNode } from 'react';
import type { Signal } from '../../core/utils/Signal';
import type { DailyQuestStatus } from '../dailyquest/DailyQuestStatus';
import type { OnlineLobby } from './TabContentModel';

/** Online play, as the home screen knows it. */
export interface HomeOnline extends OnlineLobby {
  readonly multiplayerTab: ReactElement;
  readonly isInMatch: boolean;
  /** Rooms that notifications invite to. */
  readonly joinRoomSignal: Signal<string>;
  /** Whether the user is logged in on this device, also while no server can be asked. */
  readonly hasSession: () => Promise<boolean>;
  /** Asks the user to log in where he is not. */
  readonly auth: () => Promise<unknown>;
  /** Follows the stored invitation, or enters the stored room. */
  readonly attemptOnline: () => Promise<unknown>;
  /** Asks whether the user gives up his running game for another table. */
  readonly mayLeaveFor: (room: string) => Promise<boolean>;
  /** Leaves the match. */
  readonly quitGame: () => void;
}

/** The quest of the day. */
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

/** What the home screen leads to besides the offline game. */
export interface HomeFeatures {
  readonly online: HomeOnline;
  readonly quest: HomeQuest;
  readonly tutorial: HomeTutorial;
  readonly reward: HomeReward;
  readonly energyView: ReactNode;
  /** Opens the library of the rules. */
  readonly showKnowledge: () => void;
  /** Opens the statistics, once there are any. */
  readonly navStats: (() => void) | undefined;
  readonly navAbout: () => void;
  /** The app talks to servers under development. */
  readonly isDev: boolean;
}
