import { action, observableRef, reaction } from 'mobx';
import type { Bid } from '../../core/model/Bid';
import type { Card } from '../../core/model/Card';
import { Player } from '../../core/model/Player';
import type { Round } from '../../core/model/Round';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { UserAction } from '../../core/model/UserAction';
import { bidToString, prettyPrintList } from '../../core/utils/LangUtils';
import type { BySide } from '../../modules/game/BySide';
import { Side } from '../../modules/game/Side';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { IllegalMove } from '../../modules/round/IllegalMove';
import type { CardFailure } from './display/MakeMoveModel';
import { illegalMoveText } from './illegalMoveText';
import { turnText } from './TurnNotices';

interface PlayLogInput {
  readonly round: Pick<Round, 'phase' | 'turn' | 'turn_history'>;
  /** The talon card whose suit the current trick follows, if there is one. */
  readonly tableTalonCard: Card | undefined;
  /** The title in the header. During the bidding, it says who will lead to the first trick. */
  readonly title: string;
  /** The talon while it lies face up, before the declarer picks it up. Otherwise an empty list. */
  readonly openTalon: readonly Card[];
  /** The cards of each hand that lies face up. `undefined` for hidden hands. */
  readonly hand: BySide<readonly Card[] | undefined>;
  readonly names: BySide<string>;
  /** The lowest bid or contract that the user may name. A pass if there is none. */
  readonly nextBid: Bid;
  /** What the deal needs from the user now, for example a bid or a card. */
  readonly enabledFor: UserAction;
  /** The seat that has to act now. */
  readonly current: Player;
  readonly userPlayer: Player;
  /** The players' results after the deal, as the header describes them. */
  readonly resultText: string;
  readonly playerToName: (player: Player) => string;
}

interface Line {
  readonly id: number;
  readonly text: string;
}

interface Step {
  readonly trick: number;
  readonly text: string;
}

/**
 * How long descriptions are collected before they are added as one line, in ms. If several lines came at
 * once, a screen reader could mix up their order.
 */
const GATHER_TIME = 100;

/**
 * Describes the play to users of a screen reader: hands, cards, tricks, and what the user has to do. Bids,
 * notices and panels aren't included, because screen readers read these out themselves.
 */
export class PlayLog {
  readonly #input: PlayLogInput;
  /** The descriptions of the current deal for screen readers, oldest first. */
  @observableRef accessor lines: readonly Line[] = [];
  #numLines = 0;
  /**
   * The last value of `#dealKey` that was seen. A different one means that a new deal has begun, unless it is
   * empty.
   */
  #toldDeal = '';
  /** How many of the `#steps` have been described. */
  #numTold = 0;
  /**
   * The last question that screen readers were told, with the number of `#steps` at that time. Because of the
   * number, the same question counts as new after the next card.
   */
  #lastQuestion = '';
  /** The open hands and titles that have been described. Each is described once per deal. */
  readonly #toldOnce = new Set<string>();
  #toldTalon = '';
  #toldResult = '';
  /** `TurnNotices` has explained that the user also plays the partner's cards. */
  #isPartnerExplained = false;

  constructor(input: PlayLogInput) {
    this.#input = input;
    reaction(
      () =>
        [
          this.#dealKey,
          this.#openSides,
          this.#titleText,
          this.#talonText,
          this.#steps.length,
          this.#questionText,
          this.#resultText,
        ].join(),
      () => this.#tell(),
      { delay: GATHER_TIME },
    );
  }

  readonly onCardFailure = (failure: CardFailure): void => {
    if (failure instanceof IllegalMove) this.#append(illegalMoveText(failure));
  };

  /**
   * The user's cards during the bidding, as text. They distinguish this deal from the last one. If the user
   * sits the deal out, a fixed text takes their place. Empty after the bidding.
   */
  get #dealKey(): string {
    const { round, hand, userPlayer } = this.#input;
    if (round.phase !== RoundPhase.TRADE_START) return '';
    return userPlayer === Player.TALON ? 'no cards' : (hand.South ?? []).join();
  }

  get #openSides(): readonly Side[] {
    const { round, hand } = this.#input;
    return round.phase === RoundPhase.COMPLETE ? [] : Side.ALL.filter((side) => hand[side]?.length);
  }

  get #titleText(): string {
    const { title } = this.#input;
    return this.#openSides.length > 0 && title !== this.#questionText ? title : '';
  }

  get #talonText(): string {
    const { openTalon } = this.#input;
    return openTalon.length === 2 ? this.#describe(Player.TALON, openTalon) : '';
  }

  /** Every card that was played and every trick that was taken, in order. */
  get #steps(): readonly Step[] {
    const { round, tableTalonCard } = this.#input;
    const { turn_history, turn } = round;
    const steps = turn_history.flatMap(({ moves, take, talonCard }, trick) => {
      const texts = moves.map(({ card, owner }) => this.#describe(owner, [card]));
      if (talonCard !== undefined) texts.unshift(this.#describe(Player.TALON, [talonCard]));
      if (take !== undefined) {
        const name = this.#nameOf(take);
        texts.push(TextUtils.interpolate(LanguageTranslations.PLAY_LOG_TRICK, { name }));
      }
      return texts.map((text): Step => ({ trick, text }));
    });
    if (turn === turn_history.length && tableTalonCard !== undefined) {
      steps.push({ trick: turn, text: this.#describe(Player.TALON, [tableTalonCard]) });
    }
    return steps;
  }

  /** What the user has to do now. Empty if that is nothing, or if a panel already says it. */
  get #questionText(): string {
    const { enabledFor, nextBid } = this.#input;
    const bid = nextBid.is_pass ? undefined : bidToString(nextBid);
    switch (enabledFor.type) {
      case 'BID':
        return bid ? TextUtils.interpolate(LanguageTranslations.PLAY_LOG_BID, { bid }) : '';
      case 'DROP':
        return bid ? `${LanguageTranslations.HEADER_PHASE_TRADE_MIN_ORDER}: ${bid}` : '';
      case 'MOVE':
        return turnText(this.#input);
      default:
        return '';
    }
  }

  get #resultText(): string {
    const { round, resultText } = this.#input;
    return round.phase === RoundPhase.COMPLETE ? resultText : '';
  }

  #tell(): void {
    if (this.#toldDeal !== this.#dealKey) {
      this.#toldDeal = this.#dealKey;
      if (this.#toldDeal) this.#clear();
    }
    const texts: string[] = [];
    if (this.#talonText !== this.#toldTalon) texts.push((this.#toldTalon = this.#talonText));
    const steps = this.#steps;
    if (steps.length < this.#numTold) this.#lastQuestion = '';
    // Many cards come at once when a saved game is continued. Only those of the last two tricks are
    // described.
    const news = steps.slice(this.#numTold).filter(({ trick }) => trick >= this.#input.round.turn - 1);
    texts.push(...news.map(({ text }) => text));
    this.#numTold = steps.length;
    const { hand, names } = this.#input;
    for (const side of this.#openSides) {
      if (this.#isFirst(side)) texts.push(`${names[side]}: ${prettyPrintList(hand[side] ?? []).trim()}`);
    }
    if (this.#isFirst(this.#titleText)) texts.push(this.#titleText);
    const question = this.#questionText;
    const asked = `${this.#numTold} ${question}`;
    if (question && this.#lastQuestion !== asked) {
      this.#lastQuestion = asked;
      if (!this.#isLeftToNotice()) texts.push(question);
    }
    if (this.#resultText !== this.#toldResult) {
      if (!this.#toldResult) texts.push(LanguageTranslations.HEADER_PHASE_COMPLETE);
      this.#toldResult = this.#resultText;
      texts.push(this.#toldResult);
    }
    this.#append(texts.filter(Boolean).join('. '));
  }

  #isFirst(text: string): boolean {
    return this.#toldOnce.size !== this.#toldOnce.add(text).size;
  }

  #isLeftToNotice(): boolean {
    const { enabledFor, current, userPlayer } = this.#input;
    if (this.#isPartnerExplained || enabledFor.type !== 'MOVE' || current === userPlayer) return false;
    this.#isPartnerExplained = true;
    return true;
  }

  #describe(owner: Player, cards: readonly Card[]): string {
    return `${this.#nameOf(owner)}: ${prettyPrintList(cards).trim()}`;
  }

  #nameOf(player: Player): string {
    return player === Player.TALON
      ? LanguageTranslations.PLAYER_LABEL_TALON
      : this.#input.playerToName(player);
  }

  @action #append(text: string): void {
    if (text) this.lines = [...this.lines, { id: this.#numLines++, text }];
  }

  @action #clear(): void {
    this.lines = [];
    this.#numTold = 0;
    this.#lastQuestion = '';
    this.#toldOnce.clear();
  }
}
