import { when } from 'mobx';
import { ConventionName } from '../../../core/model/ConventionName';
import { AppError, type Failure } from '../../../core/utils/AppError';
import { noop } from '../../../core/utils/CallbackUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { Invitation } from '../../../modules/persistence/data/Invitation';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import type { AuthModel } from '../../client/account/AuthModel';
import type { LobbyModel } from '../../client/lobby/LobbyModel';
import type { MatchRoomMeta } from '../../client/lobby/MatchRoomMeta';
import { isTemporary, ROOM_NOT_FOUND } from '../../utils/ColyseusUtils';
import type { OverlayContext } from '../OverlayContext';
import type { MatchContext } from './MatchContext';

interface InvitationContextDependencies extends Pick<OverlayContext, 'alert'> {
  readonly storageInvitationApi: StorageApi<Invitation>;
  readonly lobby: Pick<LobbyModel, 'matches' | 'matchesList' | 'isUpToDate'>;
  readonly match: Pick<MatchContext, 'matchModel' | 'enter'>;
  readonly form: Pick<AuthModel, 'setInvitation'>;
  readonly tryAuth: () => Promise<unknown>;
  /** Takes the user to a table. Rejects if that fails. */
  readonly enterRoutine: (room: string) => Promise<void>;
}

/** How long it may take until the lobby lists a new table, in ms. */
const LISTING_TIME = 1000;

/** Takes the user to a table that somebody has invited them to. */
export class InvitationContext {
  readonly dependencies: InvitationContextDependencies;
  /** The table for which the user has agreed to leave their game. */
  #chosen?: string | undefined;

  constructor(dependencies: InvitationContextDependencies) {
    this.dependencies = dependencies;
  }

  /**
   * Takes the user to the table of an invitation. If they would have to leave a game for it, asks them first.
   * Rejects if that fails. Call this after entering the lobby, which knows the existing tables.
   */
  readonly follow = async ({ room }: Invitation): Promise<void> => {
    const { lobby, form, tryAuth, enterRoutine } = this.dependencies;
    try {
      // Users are only asked to sign in if the table still exists. Otherwise they might create an account for
      // nothing.
      if (lobby.isUpToDate && !(await this.#isListed(room))) throw new AppError(ROOM_NOT_FOUND, 'gone');
      await tryAuth().catch(noop);
      const game = this.#findGame(room);
      if (game !== undefined && !(await this.mayLeaveFor(room))) {
        await this.#forget();
        await enterRoutine(game);
        return;
      }
      form.setInvitation(describe(lobby.matches.get(room)));
      await enterRoutine(room);
    } catch (error) {
      if (!isTemporary(error as Failure)) await this.#forget();
      throw error;
    } finally {
      this.#chosen = undefined;
      form.setInvitation(undefined);
    }
  };

  /** When the user has signed in, takes them to the table of an earlier invitation, if it still exists. */
  readonly resume = async (): Promise<void> => {
    const { storageInvitationApi, lobby, match } = this.dependencies;
    const invitation = await storageInvitationApi.get().catch(noop);
    if (invitation && lobby.matches.has(invitation.room)) {
      await match.enter(invitation.room);
    }
  };

  /**
   * Whether the user may be taken to the table `room`. If they are playing at another table, asks whether
   * they want to leave that game. Once they have agreed, they aren't asked again on the way there.
   */
  readonly mayLeaveFor = async (room: string): Promise<boolean> => {
    if (this.#chosen === room || this.#findGame(room) === undefined) return true;
    const isLeaving = await this.#askToLeave();
    if (isLeaving) this.#chosen = room;
    return isLeaving;
  };

  /**
   * Whether the lobby lists the table. Waits a moment for a table that isn't listed, because it may have just
   * been opened.
   */
  #isListed(room: string): Promise<boolean> {
    const { lobby } = this.dependencies;
    return when(() => lobby.matches.has(room), { timeout: LISTING_TIME }).then(
      () => true,
      () => false,
    );
  }

  /**
   * Returns the id of another table than `room` where the user is playing a game or is expected back.
   * `undefined` if there is none.
   */
  #findGame(room: string): string | undefined {
    const { lobby, match } = this.dependencies;
    const { isInMatch, roomId, values } = match.matchModel;
    if (isInMatch) return values.isStarted && !values.isGameComplete && roomId !== room ? roomId : undefined;
    // A game that everybody has left stays in the lobby for hours, but nobody is waiting there.
    return lobby.matchesList.find((table) => table.isUserGame && table.isAttended && table.id !== room)?.id;
  }

  #askToLeave(): Promise<boolean> {
    const texts = LanguageTranslations;
    return new Promise((resolve) =>
      this.dependencies.alert({
        title: texts.ALERT_LEAVE_FOR_INVITATION_HEADER,
        text: texts.ALERT_LEAVE_FOR_INVITATION_TEXT,
        cancelButton: { label: texts.BUTTON_STAY, callback: () => resolve(false) },
        okButton: { label: texts.BUTTON_LEAVE_GAME, callback: () => resolve(true) },
      }),
    );
  }

  #forget(): Promise<void> {
    return this.dependencies.storageInvitationApi.set(null).catch(noop);
  }
}

/** A text for the sign-in form about the table and its host, who is taken for the one who invites. */
function describe(table: MatchRoomMeta | undefined): string {
  const texts = LanguageTranslations;
  const people = table ? [...table.onlineUsers, ...table.offlineUsers] : [];
  const host = people.find(({ id }) => id === table?.createdBy) ?? people[0];
  if (!table || !host) return texts.AUTH_INVITATION;
  return TextUtils.interpolate(texts.AUTH_INVITATION_BY, {
    user: host.username,
    convention: ConventionName.toLang(table.convention) ?? table.convention,
    pool: table.pool,
  });
}
