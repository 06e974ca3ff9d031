import { action, computed, computedStruct, observableRef, reaction } from 'mobx';
import type { ReactNode } from 'react';
import type { GameLeague } from '../../../common/data/GameLeague';
import type { BySide } from '../../../modules/game/BySide';
import { Side } from '../../../modules/game/Side';
import { RatingSingleModel } from '../../../modules/stats/RatingSingleModel';
import { PoolRatingView, type RatingTrack } from '../../pool/view/PoolRatingView';
import type { UserType } from '../UserType';

interface MatchRatingTrackingInput {
  readonly sides: BySide<UserType>;
  /** The league of the table. */
  readonly league: GameLeague;
  readonly numPlayers: number;
}

/**
 * On the scale of people's ratings, a bot has `BOT_BASE + BOT_FACTOR * rating`, where `rating` is the bot's
 * rating in offline games.
 */
const BOT_BASE = 750;
const BOT_FACTOR = 41.666666666666664;

/** Tracks how the ratings at a table have changed since the same people sat down together. */
export class MatchRatingTrackingModel {
  readonly #input: MatchRatingTrackingInput;
  /** The seated users, with the ratings that they had when somebody last took or left a seat. */
  @observableRef accessor prevSides: BySide<UserType> = {};

  constructor(input: MatchRatingTrackingInput) {
    this.#input = input;
    reaction(
      () => input.sides,
      (sides) => !isSameLineUp(sides, this.prevSides) && this.#setPrevSides(sides),
      { fireImmediately: true },
    );
  }

  @computedStruct get tracks(): BySide<RatingTrack> {
    const { sides } = this.#input;
    return Object.fromEntries(
      (Object.keys(sides) as Side[]).map((side) => {
        const { rating, place } = sides[side]!.rating;
        const before = (this.prevSides[side] ?? sides[side]!).rating;
        const diffingPlace = before.place === 0 ? place : before.place - place;
        return [side, { rating, place, diffingRating: rating - before.rating, diffingPlace }];
      }),
    );
  }

  @computed get showDiffs(): boolean {
    return Object.values(this.tracks).some(({ diffingRating }) => diffingRating !== 0);
  }

  /** The rating that is shown for a seat without a user. */
  @computedStruct get botTrack(): RatingTrack {
    const rating = Math.round(Math.max(BOT_BASE + BOT_FACTOR * this.#botRating, 0));
    return { rating, place: 0, diffingRating: 0, diffingPlace: 0 };
  }

  /**
   * The ratings on the score sheet, by side. There are none in the casual league, whose games aren't rated.
   */
  @computed get ratingViews(): BySide<ReactNode> {
    if (this.#input.league === '0') return {};
    return Object.fromEntries(
      Side.ALL.map((side) => [side, <PoolRatingView key={side} rating={this.#ratingOf(side)} />]),
    );
  }

  #ratingOf(side: Side) {
    const model = this;
    const input = this.#input;
    return {
      get track() {
        return model.tracks[side] ?? model.botTrack;
      },
      get league() {
        return input.league;
      },
      get showDiffs() {
        return model.showDiffs;
      },
    };
  }

  get #botRating(): number {
    const { league, numPlayers } = this.#input;
    if (league === '0') return RatingSingleModel.BOT_EASY_RATING;
    if (league === '1') return RatingSingleModel.BOT_NORMAL_RATING;
    return numPlayers === 2 ? RatingSingleModel.BOT_HARD_RATING_2PLAYERS : RatingSingleModel.BOT_HARD_RATING;
  }

  @action #setPrevSides(sides: BySide<UserType>): void {
    this.prevSides = sides;
  }
}

const isSameLineUp = (a: BySide<UserType>, b: BySide<UserType>): boolean =>
  Side.ALL.every((side) => a[side]?.id === b[side]?.id);
