import { computed, computedStruct } from 'mobx';
import { Player } from '../../../core/model/Player';
import { BySide } from '../../../modules/game/BySide';
import { Side } from '../../../modules/game/Side';
import * as RoundUtils from '../../../modules/game/utils/RoundUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { UserType } from '../UserType';
import * as SideRotator from './SideRotator';

interface MatchUsersInput {
  /** The user on this device. */
  readonly user: UserType;
  /** The state of the table. Its sides are those on the server, not those on the user's screen. */
  readonly values: {
    readonly sides: BySide<UserType>;
    readonly players: BySide<Player>;
    readonly convention: { readonly numPlayers: number };
  };
}

/**
 * Who sits where on the user's screen. The user is always "South", and the others follow in the order in
 * which they sit around the table.
 */
export class MatchUsersModel {
  readonly #input: MatchUsersInput;

  constructor(input: MatchUsersInput) {
    this.#input = input;
  }

  get user(): UserType {
    return this.#input.user;
  }

  @computedStruct private get rotation(): SideRotator.Rotation {
    const { sides, convention } = this.#input.values;
    return { numPlayers: convention.numPlayers, selfSide: this.#findSelf(sides) };
  }

  /** The seated users, by their side on this screen. */
  @computedStruct get sides(): BySide<UserType> {
    return this.rotateKeys(this.#input.values.sides);
  }

  /**
   * For each side on the user's screen, its seat in the deal. Before the first deal, these are only
   * placeholders.
   */
  @computedStruct get players(): BySide<Player> {
    const { players, convention } = this.#input.values;
    if (Object.keys(players).length > 0) return this.rotateKeys(players);
    return BySide.create(Side.ALL, (side) => RoundUtils.toPlayer(side, convention.numPlayers, 0));
  }

  @computed get selfUserSide(): Side | undefined {
    return this.#findSelf(this.sides);
  }

  /** The id of the user on this device, or 0 for a guest. */
  get selfUserID(): number {
    return this.user.id ?? 0;
  }

  @computedStruct get users(): readonly UserType[] {
    return Object.values(this.sides);
  }

  /**
   * For each seat in the deal, whether a bot plays it, either because nobody sits there or in place of a
   * player.
   */
  @computedStruct get isBotPlayer(): readonly boolean[] {
    return Player.ALL.map((player) => this.playerToUser(player)?.isBotReplaced ?? true);
  }

  /**
   * The players' names by side. A bot in an empty seat is named after its side on the server, so that it has
   * the same name on every device.
   */
  @computedStruct get names(): BySide<string> {
    return Object.fromEntries(
      Side.ALL.map((side) => [side, this.sides[side]?.username ?? this.#nameOfEmpty(side)]),
    );
  }

  readonly rotateKeys = <T>(values: BySide<T>): BySide<T> => {
    const turned = (Object.keys(values) as Side[]).map((side) => [
      SideRotator.rotateSide(side, this.rotation),
      values[side],
    ]);
    return Object.fromEntries(turned);
  };

  readonly playerToSide = (player: Player): Side | undefined =>
    Side.ALL.find((side) => this.players[side] === player);

  readonly sideToPlayer = (side: Side): Player => this.players[side] ?? Player.TALON;

  readonly playerToUser = (player: Player): UserType | undefined => {
    const side = this.playerToSide(player);
    return side && this.sides[side];
  };

  #findSelf(sides: BySide<UserType>): Side | undefined {
    const { user } = this;
    return user.isGuest ? undefined : Side.ALL.find((side) => sides[side]?.id === user.id);
  }

  #nameOfEmpty(side: Side): string {
    const { numPlayers } = this.rotation;
    const serverSide = SideRotator.rotateSideBack(side, this.rotation);
    if (numPlayers === 2 && (serverSide === 'West' || serverSide === 'East')) {
      return LanguageTranslations.NAME_DUMMY;
    }
    return LanguageTranslations.TAG_BOT + Side.toLocaleString(serverSide).charAt(0);
  }
}
