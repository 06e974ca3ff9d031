import { computed } from 'mobx';
import type { ReactNode } from 'react';
import type { Player } from '../../../core/model/Player';
import { RoundPhase } from '../../../core/model/RoundPhase';
import { bidReplyToString, bidToString } from '../../../core/utils/LangUtils';
import { withSign } from '../../../core/utils/NumberUtils';
import type { Side } from '../../../modules/game/Side';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { HeaderModel } from './HeaderModel';

/** One player in the header: name, contract or reply, tricks, score, and whether it is their turn. */
export class HeaderItemModel {
  readonly player: Player;
  readonly #header: HeaderModel;

  constructor(player: Player, header: HeaderModel) {
    this.player = player;
    this.#header = header;
  }

  get name(): string {
    return this.#pick(this.#input.names) ?? '';
  }

  /** An icon shown before the player's name. */
  get statusAccessory(): ReactNode {
    return this.#pick(this.#input.statusAccessoryBySide ?? {});
  }

  get score(): number | undefined {
    return this.#pick(this.#input.sumScoresBySide);
  }

  /** How the last deal has changed the score. */
  get delta(): number | undefined {
    return this.#pick(this.#input.lastScoresBySide);
  }

  get tricks(): number {
    return this.#input.round.tricks[this.player] ?? 0;
  }

  @computed get isCurrent(): boolean {
    return this.#input.round.shownTurn === this.player;
  }

  /** Whether the user has to act for this seat. It may also be the partner's, if that hand is face up. */
  @computed get isUsersTurn(): boolean {
    const { type } = this.#input.enabledFor;
    return this.isCurrent && type !== 'NONE' && type !== 'CONFIRM' && type !== 'OFFER_RESPONSE';
  }

  @computed get isTradeComplete(): boolean {
    return this.#input.round.phase > RoundPhase.TRADE_COMPLETE;
  }

  /** The declarer's contract or a defender's reply. */
  @computed get bidText(): string | undefined {
    const { is_allpass, current_bid, trade_reply_by_player } = this.#input.round;
    if (is_allpass) return LanguageTranslations.CONTRACT_PASS_CALLOUT;
    if (current_bid.owner === this.player) return bidToString(current_bid);
    return bidReplyToString(trade_reply_by_player[this.player]);
  }

  /**
   * Describes the player for screen readers, with contract or reply and tricks or, if `isScore`, with the
   * score and its last change.
   */
  describe(isScore: boolean): string {
    const { name, bidText, tricks, score, delta, isTradeComplete } = this;
    const change = delta ? withSign(delta) : undefined;
    const parts = isScore ? [score, change] : isTradeComplete ? [bidText, tricks] : [];
    return [name, ...parts].filter((part) => part !== undefined).join(', ');
  }

  /** How far the bot has got with choosing a card, from 0 to 1. */
  get moveProgress(): number {
    return this.#input.bots.progress;
  }

  get isProgressComplete(): boolean {
    return this.#input.bots.isProgressComplete;
  }

  @computed get isProgressShow(): boolean {
    const { isBotPlayer, round, enabledFor } = this.#input;
    return (
      isBotPlayer[this.player] &&
      this.player !== round.userPlayer &&
      this.isCurrent &&
      enabledFor.type === 'NONE' &&
      this.moveProgress > 0
    );
  }

  get #input() {
    return this.#header.input;
  }

  #pick<T>(values: { readonly [S in Side]?: T }): T | undefined {
    const side = this.#input.playerToSide(this.player);
    return side && values[side];
  }
}
