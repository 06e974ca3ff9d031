import type { ReactNode } from 'react';
import { join } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { pick } from '../../../modules/utils/pick';
import type { ClientModel } from '../../client/ClientModel';
import { ConnectionStateView } from '../../client/ConnectionStateView';
import { AdminBlock } from '../../client/lobby/AdminBlock';
import { FiltersModel } from '../../client/lobby/FiltersModel';
import { type LobbyDependencies, LobbyModel } from '../../client/lobby/LobbyModel';
import type { LobbyInput } from '../../client/lobby/LobbyView';
import type { MatchRoomMeta } from '../../client/lobby/MatchRoomMeta';
import type { DisplayModel } from '../../display/DisplayModel';
import type { NavigationContext } from '../NavigationContext';
import type { OverlayContext } from '../OverlayContext';
import type { LeagueContext } from './LeagueContext';

interface LobbyContextDependencies
  extends LobbyDependencies,
    Pick<ClientModel, 'isAuthed' | 'connectionState'>,
    Pick<LeagueContext, 'currentLeague' | 'explainedLeagues' | 'markExplain'>,
    Pick<DisplayModel, 'screenWidth' | 'screenHeight'>,
    Pick<OverlayContext, 'alert'>,
    Pick<NavigationContext, 'currentScreen'> {
  /** The tabs of the leagues. */
  readonly leagueView: ReactNode;
  /** Lets the user choose the rules of a new table. */
  readonly openNewGameSettings: () => void;
  readonly enterMatch: (roomId: string) => void;
  readonly onUserProfile: (userId: number) => void;
}

/** The lobby: the connection to it, and the list of tables in the multiplayer tab. */
export class LobbyContext {
  readonly dependencies: LobbyContextDependencies;

  constructor(dependencies: LobbyContextDependencies) {
    this.dependencies = dependencies;
  }

  @once get model(): LobbyModel {
    return new LobbyModel(this.dependencies);
  }

  @once get filters(): FiltersModel {
    const { model, dependencies } = this;
    let rooms: readonly MatchRoomMeta[] = [];
    const own = {
      /**
       * All tables. The list is only updated while the home screen is open. During a game, each update would
       * make the cards stutter.
       */
      get roomsData() {
        if (dependencies.currentScreen === 'HOME') rooms = model.matchesList;
        return rooms;
      },
    };
    return new FiltersModel(join(own, dependencies));
  }

  /** What the multiplayer tab shows below the account panel. */
  @once get lobby(): LobbyInput {
    const { model, filters, dependencies } = this;
    const own = {
      adminView: <AdminBlock lobby={model} alert={dependencies.alert} />,
      connectionStateView: <ConnectionStateView client={dependencies} room={model} />,
      createMatch: dependencies.openNewGameSettings,
      onUserPress: ({ id }: { readonly id: number | null }) => id !== null && dependencies.onUserProfile(id),
    };
    return join(own, pick(filters, 'filteredRooms'), pick(model, 'isLoaded'), dependencies);
  }

  get isLobbyAccessible(): boolean {
    return this.model.isLobbyAccessible;
  }

  get isAlwaysExpanded(): boolean {
    return this.model.isAlwaysExpanded;
  }

  readonly enter = (): Promise<void> => this.model.enter();

  readonly leave = (): void => this.model.leave();

  readonly getRoomMeta = (roomId: string): MatchRoomMeta | undefined => this.model.matches.get(roomId);
}
