import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { ManyGameStats } from '../../modules/persistence/data/GameStats';
import { StorageKey, StoredKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { type HeaderButton, HeaderGroup } from '../components/HeaderGroup';
import { type SectionInfo, SectionsModel } from '../stats/chart/SectionsModel';
import { StatsDisplayModel } from '../stats/chart/StatsDisplayModel';
import { type StatsDependencies, StatsModel } from '../stats/StatsModel';
import { StatsScreen } from '../stats/StatsScreen';
import { Colors } from '../theme/Colors';
import type { NavigationContext } from './NavigationContext';
import type { OverlayContext } from './OverlayContext';

interface StatsContextDependencies
  extends StatsDependencies,
    Pick<
      NavigationContext,
      'currentScreen' | 'currentTab' | 'registerComponent' | 'isScreenInStack' | 'navigateTo' | 'popScreen'
    > {
  readonly storage: Pick<StorageProxy, 'api' | 'getKeys' | 'multiGet' | 'set'>;
  readonly alert: OverlayContext['alert'];
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
}

const texts = LanguageTranslations;

/** Records statistics of all offline games, and has the screen that shows them. */
export class StatsContext {
  readonly dependencies: StatsContextDependencies;

  constructor(dependencies: StatsContextDependencies) {
    this.dependencies = dependencies;
    void this.statsModel;
    void this.statsDisplayModel;
    dependencies.registerComponent(
      'STATS_SINGLE',
      <StatsScreen header={<this.Header />} model={this.sectionsModel} showInfo={this.showInfo} />,
    );
  }

  @once get statsModel(): StatsModel {
    return new StatsModel(this.dependencies);
  }

  @once get statsDisplayModel(): StatsDisplayModel {
    const { dependencies, statsModel } = this;
    const { storage } = dependencies;
    return new StatsDisplayModel(
      join(
        { storageApi: { multiGet: () => storage.multiGet(StorageKey.KEY_GAME_STATS, ManyGameStats) } },
        statsModel,
        dependencies,
      ),
    );
  }

  @once get sectionsModel(): SectionsModel {
    return new SectionsModel(join({ isClientMode: false }, this.statsDisplayModel, this.dependencies));
  }

  /** Whether there are any statistics to show. */
  get isShowStats(): boolean {
    return this.statsDisplayModel.isShowStats;
  }

  readonly openStats = (): void => void this.dependencies.navigateTo('STATS_SINGLE');

  readonly showInfo = ({ label, text }: SectionInfo): void =>
    this.dependencies.alert({ title: label, text, okButton: { label: texts.BUTTON_CLOSE } });

  readonly requestClear = (): void =>
    this.dependencies.alert({
      title: texts.ALERT_CLEAR_STATS_HEADER,
      text: texts.ALERT_CLEAR_STATS_TEXT,
      cancelButton: { label: texts.BUTTON_CANCEL },
      okButton: { label: texts.BUTTON_CONTINUE, callback: () => void this.clearStats() },
    });

  /** Deletes the statistics of all games except the one in progress. */
  readonly clearStats = async (): Promise<void> => {
    const { storage, game } = this.dependencies;
    const current = game.id && StoredKey.postfix(StorageKey.KEY_GAME_STATS, game.id);
    const keys = await storage.getKeys(StorageKey.KEY_GAME_STATS).catch(() => []);
    await Promise.allSettled(keys.filter((key) => key !== current).map((key) => storage.set(key, null)));
    await this.statsDisplayModel.refreshStats();
  };

  readonly Header = observer(() => {
    const { isCurrentGame } = this.statsDisplayModel;
    const back: HeaderButton = {
      icon: { name: 'md-chevron-back', family: 'IONICONS' },
      callback: () => void this.dependencies.popScreen(),
    };
    const clear: HeaderButton = {
      icon: { name: 'md-trash', family: 'IONICONS' },
      callback: this.requestClear,
    };
    return (
      <HeaderGroup
        title={{
          text: isCurrentGame ? texts.HEADER_STATS_SINGLE : texts.HEADER_STATS_ALL,
          color: Colors.onDark,
        }}
        backgroundStyle={styles.bar}
        left={[back]}
        right={isCurrentGame ? [] : [clear]}
      />
    );
  });
}

const styles = StyleSheet.create({ bar: { backgroundColor: Colors.text } });
