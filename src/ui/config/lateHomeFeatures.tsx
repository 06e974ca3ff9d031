import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { AppError } from '../../core/utils/AppError';
import { Signal } from '../../core/utils/Signal';
import type { DailyQuestModel } from '../dailyquest/DailyQuestModel';
import type { HomeFeatures, HomeOnline, HomeQuest, HomeReward, HomeTutorial } from '../home/HomeFeatures';
import { ThrobberOverlay } from '../overlay/ThrobberOverlay';
import { rewardIconWidth } from '../reward/rewardIconWidth';
import type { Late } from '../utils/Late';
import type { FeaturesContext } from './FeaturesContext';

interface LateHomeDependencies {
  readonly features: Late<FeaturesContext>;
  readonly dailyQuestModel: Pick<DailyQuestModel, 'dailyQuestStatus'>;
  readonly hasStoredStats: () => boolean;
  /** Loads the rest of the app. If that fails, tells the user and returns `undefined`. */
  readonly fetchFeatures: () => Promise<FeaturesContext | undefined>;
  /**
   * Like `fetchFeatures`, but shows the busy indicator meanwhile. Used when the user has pressed a button.
   */
  readonly openFeatures: () => Promise<FeaturesContext | undefined>;
}

/**
 * Returns what the home screen leads to, ready for use before `FeaturesContext` is loaded. Until then, views
 * are missing or placeholders, most values have a default, and most calls wait.
 */
export function lateHomeFeatures(dependencies: LateHomeDependencies): HomeFeatures {
  const { features, openFeatures, hasStoredStats } = dependencies;
  const home = () => features.now?.home;
  return {
    online: lateOnline(dependencies),
    quest: lateQuest(dependencies),
    tutorial: lateTutorial(dependencies),
    reward: lateReward(dependencies),
    get energyView() {
      return home()?.energyView;
    },
    showKnowledge: async () => (await openFeatures())?.home.showKnowledge(),
    get navStats() {
      const isThere = features.now ? home()?.navStats : hasStoredStats();
      return isThere ? async () => (await openFeatures())?.home.navStats?.() : undefined;
    },
    navAbout: async () => (await openFeatures())?.home.navAbout(),
    get isDev() {
      return home()?.isDev ?? false;
    },
  };
}

function lateQuest({ features, dailyQuestModel }: LateHomeDependencies): HomeQuest {
  const DailyQuestTab = observer(() => features.now?.home.quest.dailyQuestTab ?? <ThrobberOverlay />);
  return {
    dailyQuestTab: <DailyQuestTab />,
    get dailyQuestStatus() {
      return dailyQuestModel.dailyQuestStatus;
    },
  };
}

/**
 * Keeps a place free until the icon of the wheel of fortune is loaded, so that no button moves when it
 * appears.
 */
function lateReward({ features, openFeatures }: LateHomeDependencies): HomeReward {
  return {
    get rewardIcon() {
      return (
        features.now?.home.reward.rewardIcon ?? <View style={{ width: rewardIconWidth(), height: 48 }} />
      );
    },
    openWheel: async () => (await openFeatures())?.home.reward.openWheel(),
  };
}

function lateOnline({ features, fetchFeatures }: LateHomeDependencies): HomeOnline {
  const online = () => features.now?.home.online;
  const MultiplayerTab = observer(() => online()?.multiplayerTab);
  const joinRoomSignal = new Signal<string>();
  void when(
    () => online() !== undefined,
    () => online()!.joinRoomSignal.listen(joinRoomSignal.emit),
  );
  const open = async () => {
    const context = await fetchFeatures();
    // `fetchFeatures` has already told the user that the download has failed. Code 401 prevents a second
    // message.
    if (!context) throw new AppError(401, 'online play could not be fetched');
    return context.home.online;
  };
  return {
    multiplayerTab: <MultiplayerTab />,
    joinRoomSignal,
    get isInMatch() {
      return online()?.isInMatch ?? false;
    },
    get isLobbyAccessible() {
      return online()?.isLobbyAccessible ?? false;
    },
    hasSession: async () => (await open()).hasSession(),
    auth: async () => (await open()).auth(),
    tryAuth: async () => (await features.get()).home.online.tryAuth(),
    enterLobby: async () => (await open()).enterLobby(),
    attemptOnline: async () => (await open()).attemptOnline(),
    mayLeaveFor: async (room) => (await open()).mayLeaveFor(room),
    quitGame: () => online()?.quitGame(),
  };
}

function lateTutorial({ features, openFeatures }: LateHomeDependencies): HomeTutorial {
  return {
    get isTutorialAttempted() {
      return features.now?.home.tutorial.isTutorialAttempted ?? false;
    },
    startTutorialGame: async (source) => (await openFeatures())?.home.tutorial.startTutorialGame(source),
  };
}
