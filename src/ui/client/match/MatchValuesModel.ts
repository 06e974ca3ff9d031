import { action, computed, computedStruct, observableRef } from 'mobx';
import { ChatMessage } from '../../../common/data/ChatMessage';
import { ConventionData } from '../../../common/data/ConventionData';
import type { GameLeague } from '../../../common/data/GameLeague';
import { OptionalBool } from '../../../common/types/OptionalBool';
import { Bid } from '../../../core/model/Bid';
import { BidReply } from '../../../core/model/BidReply';
import { Card } from '../../../core/model/Card';
import { Convention } from '../../../core/model/Convention';
import * as ConventionConfig from '../../../core/model/convention/ConventionConfig';
import { Offer } from '../../../core/model/Offer';
import type { Player, Seats } from '../../../core/model/Player';
import type { BySide } from '../../../modules/game/BySide';
import * as GameSpecialsTools from '../../../modules/game/GameSpecialsTools';
import { Side } from '../../../modules/game/Side';
import { PoolSideResult } from '../../../modules/pool/PoolSideResult';
import { wallNow } from '../../../platform/clock';
import type { ServerClock } from '../../api/ServerClock';
import { UserType } from '../UserType';
import type { MatchState } from './MatchState';

interface MatchValuesInput {
  /** The user on this device. */
  readonly userId: number | null;
  readonly serverClock: Pick<ServerClock, 'toDevice'>;
}

/** The cards of a deal, each sent only to who may see them and only while he may. */
const CARD_FIELDS = ['player0', 'player1', 'player2', 'talon', 'drop'] as const;
type CardTexts = { readonly [Name in (typeof CARD_FIELDS)[number]]?: string };

const RATED = 1;
const LEAGUES: readonly GameLeague[] = ['0', '1', '2'];
const NO_CARDS: readonly Card[] = [];

/** What the server tells about a table, each value in its own type. Lists and maps change only with their content. */
export class MatchValuesModel {
  readonly #input: MatchValuesInput;
  @observableRef private accessor state: MatchState = {};
  @observableRef private accessor cards: CardTexts = {};
  @observableRef accessor convention = Convention.createDefault('Sochi');
  /** All lines since the user sat down, also those that the server keeps no more. */
  @observableRef accessor chat: readonly ChatMessage[] = [];
  /** By the texts in which they have come; none where one cannot be read. */
  readonly #chatLines = new Map<string, ChatMessage | undefined>();

  constructor(input: MatchValuesInput) {
    this.#input = input;
  }

  /** Takes over what the room tells now. `isNewRoom`: it is another one than before, at the same table. */
  @action read(state: MatchState, isNewRoom = false): void {
    const previous = this.state;
    this.state = state;
    this.#readCards(state.round, isNewRoom ? undefined : previous.round);
    if (state.convention !== previous.convention) {
      this.convention = readConvention(state.convention) ?? this.convention;
    }
    this.#readChat(state.chat ?? [], isNewRoom);
  }

  /** The table has been left. */
  @action reset(): void {
    this.state = {};
    this.cards = {};
    this.convention = Convention.createDefault('Sochi');
    this.chat = [];
    this.#chatLines.clear();
  }

  // The table.

  /** By the sides that the server gives them. */
  @computedStruct get sides(): BySide<UserType> {
    const { userId, serverClock } = this.#input;
    const toDevice = (moment: number | undefined) => moment && serverClock.toDevice(moment);
    return mapSides(this.state.sides, ({ rating = 0, points = 0, place = 0, ...user }) => {
      const { id = 0 } = user;
      return new UserType({
        ...user,
        username: user.username ?? '',
        avatar: user.avatar ?? null,
        id,
        rating: { rating, points, place },
        eloRating: null,
        isSelf: userId === id,
        lastOnline: toDevice(user.lastOnline),
        lastInRoom: toDevice(user.lastInRoom),
        isBotReplaced: this.botReplacedUsers.includes(id),
      });
    });
  }

  @computedStruct get confirmedGameUsers(): readonly number[] {
    return readNumbers(this.state.confirmedGameUsers);
  }

  @computedStruct get botReplacedUsers(): readonly number[] {
    return readNumbers(this.state.botReplacedUsers);
  }

  @computedStruct get gameSpecials() {
    return GameSpecialsTools.parse(this.state.gameSpecials ?? RATED);
  }

  @computed get isStarted(): boolean {
    return this.state.isStarted ?? false;
  }

  /** Empty at a public table. */
  @computed get pinCode(): string {
    return this.state.pinCode ?? '';
  }

  /** After so many ms of absence a bot takes the seat; 0 for never. */
  @computed get longMissingMargin(): number {
    return this.state.longMissingMargin ?? 0;
  }

  @computed get league(): GameLeague {
    return LEAGUES.find((league) => league === this.state.league) ?? '1';
  }

  // The deal.

  get #round(): NonNullable<MatchState['round']> {
    return this.state.round ?? {};
  }

  /** Who plays at which side in this deal, by the sides of the server; 3 for the talon's. */
  @computedStruct get players(): BySide<Player> {
    return mapSides(this.#round.players, (player) => player);
  }

  /** Everybody at the table has his place in the deal. */
  @computed get playersLoaded(): boolean {
    const sides = Object.keys(this.sides) as Side[];
    return sides.length > 0 && sides.every((side) => this.players[side] !== undefined);
  }

  @computedStruct get turns(): readonly Card[] {
    return this.#round.turns ?? NO_CARDS;
  }

  @computedStruct get trade(): Seats<Bid> {
    return ofSeats(this.#round.trade, readBid);
  }

  @computedStruct get trade_highest(): Seats<Bid> {
    return ofSeats(this.#round.trade_highest, readBid);
  }

  @computedStruct get trade_reply(): Seats<BidReply> {
    return ofSeats(this.#round.trade_reply, readReply);
  }

  @computed get is_phase_open(): boolean | undefined {
    return OptionalBool.toOpt(this.#round.is_phase_open);
  }

  @computed get is_phase_talon_show(): boolean | undefined {
    return OptionalBool.toOpt(this.#round.is_phase_talon_show);
  }

  @computed get first_round(): Player {
    return this.#round.first_round ?? 0;
  }

  @computedStruct get current_bid(): Bid {
    const { current_bid, player = -1 } = this.#round;
    return readBid(current_bid, player === -1 ? undefined : player);
  }

  @computedStruct get start_bid(): Bid {
    return readBid(this.#round.start_bid);
  }

  @computedStruct get offers(): readonly Offer[] {
    return (this.#round.offers ?? []).map(
      ({ turn = 0, contract = 0, displayContract = 0, target = 0, owner = 0, ...offer }) =>
        new Offer({ ...offer, turn, contract, displayContract, target, owner }),
    );
  }

  @computed get is_offer_confirmed(): boolean {
    return this.#round.is_offer_confirmed ?? false;
  }

  @computed get round_num(): number {
    return this.#round.round_num ?? 0;
  }

  /** A bot plays the seat to act. */
  @computed get isBotInControl(): boolean {
    return this.#round.isBotInControl ?? false;
  }

  /** What the scores of an all-pass deal are multiplied by. */
  @computed get passMultiplier(): number {
    return this.#round.passMultiplier ?? 0;
  }

  /** All-pass deals in a row. */
  @computed get passRound(): number {
    return this.#round.passRound ?? 0;
  }

  /** The end of the deal has been seen by all. */
  @computed get isCompleteConfirmed(): boolean {
    return this.#round.isCompleteConfirmed ?? false;
  }

  @computedStruct get talon_all_pass(): readonly Card[] {
    return readCards(this.#round.talon_all_pass);
  }

  @computedStruct get player0(): readonly Card[] {
    return readCards(this.cards.player0);
  }

  @computedStruct get player1(): readonly Card[] {
    return readCards(this.cards.player1);
  }

  @computedStruct get player2(): readonly Card[] {
    return readCards(this.cards.player2);
  }

  @computedStruct get talon(): readonly Card[] {
    return readCards(this.cards.talon);
  }

  /** Empty also when it was made but is not to be seen. */
  @computedStruct get drop(): readonly Card[] {
    return this.is_drop_set ? readCards(this.cards.drop) : NO_CARDS;
  }

  @computed get is_drop_set(): boolean {
    return this.#round.is_drop_set ?? false;
  }

  // The score sheet, by the sides of the server.

  /** Not known during a deal. */
  @computed get isGameComplete(): boolean | undefined {
    return OptionalBool.toOpt(this.state.pool?.isGameComplete);
  }

  @computedStruct get lastScoresBySide(): BySide<number> {
    return mapSides(this.state.pool?.lastScoresBySide, (score) => score);
  }

  @computedStruct get sumScoresBySide(): BySide<number> {
    return mapSides(this.state.pool?.sumScoresBySide, (score) => score);
  }

  @computedStruct get resultListBySide(): BySide<readonly PoolSideResult[]> {
    const results = (this.state.pool?.resultListBySide ?? [])
      .map((text) => readJson(text) as PoolSideResult | undefined)
      .filter((line) => Side.ALL.includes(line?.side as Side))
      .map((line) => PoolSideResult.create(line!));
    return Object.fromEntries(
      Side.ALL.map((side) => [side, results.filter((result) => result.side === side)]),
    );
  }

  /**
   * The room keeps what it was once shown. So the cards of a new deal are those that have come with it, and nothing is
   * left of the last.
   */
  #readCards(round: MatchState['round'], previous: MatchState['round']): void {
    const isNewDeal = (round?.round_num ?? 0) > (previous?.round_num ?? 0);
    const texts = CARD_FIELDS.map((name) => {
      const isSame = previous !== undefined && round?.[name] === previous[name];
      const kept = isNewDeal ? undefined : this.cards[name];
      return [name, isSame ? kept : round?.[name]];
    });
    this.cards = Object.fromEntries(texts);
  }

  /**
   * What is said while the user is here is said now. Words stay, also when the server keeps them no more; who comes and goes is
   * told as it tells it.
   */
  #readChat(texts: readonly string[], isHistory: boolean): void {
    const read = (text: string) => {
      const line = ChatMessage.tryParse(text).value;
      const { serverClock } = this.#input;
      return line && { ...line, created: isHistory ? serverClock.toDevice(line.created) : wallNow() };
    };
    const told = new Set(texts);
    const old = [...this.#chatLines].filter(
      ([text, line]) => line?.data.type === 'STATUS' && !told.has(text),
    );
    const added = texts.filter((text) => !this.#chatLines.has(text));
    if (old.length + added.length === 0) return;
    for (const [text] of old) this.#chatLines.delete(text);
    for (const text of added) this.#chatLines.set(text, read(text));
    this.chat = [...this.#chatLines.values()].filter((line) => line !== undefined);
  }
}

function mapSides<T, Result>(
  values: Readonly<Record<string, T>> | undefined = {},
  getValue: (value: T) => Result,
): BySide<Result> {
  const sides = Side.ALL.filter((side) => values[side] !== undefined);
  return Object.fromEntries(sides.map((side) => [side, getValue(values[side])]));
}

const ofSeats = <T>(
  texts: Readonly<Record<string, string>> | undefined,
  read: (text: string | undefined, player: Player) => T,
): Seats<T> => [read(texts?.[0], 0), read(texts?.[1], 1), read(texts?.[2], 2)];

function readBid(text: string | undefined, owner?: Player): Bid {
  try {
    return Bid.create(text, owner);
  } catch {
    return Bid.UNSET;
  }
}

function readReply(text: string | undefined, owner: Player): BidReply {
  try {
    return BidReply.create(text, owner);
  } catch {
    return BidReply.UNSET;
  }
}

function readConvention(text: string | undefined): Convention | undefined {
  const { value } = ConventionData.tryParse(text ?? null);
  if (!value?.name) return undefined;
  const given = Object.entries(value).filter(([, option]) => option !== undefined && option !== null);
  return new Convention({ ...ConventionConfig.getPreset(value.name), ...Object.fromEntries(given) });
}

function readJson(text: string | undefined): unknown {
  try {
    return JSON.parse(text ?? '') ?? undefined;
  } catch {
    return undefined;
  }
}

function readNumbers(text: string | undefined): readonly number[] {
  const value = readJson(text);
  return Array.isArray(value) ? value.filter((item) => Number.isInteger(item)) : [];
}

const readCards = (text: string | undefined): readonly Card[] =>
  readNumbers(text).filter((card) => Card.CARDS.includes(card));
