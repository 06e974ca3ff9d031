import { action, computed, observableRef } from 'mobx';
import { Player } from '../../core/model/Player';
import { delay } from '../../core/utils/PromiseUtils';
import type { BySide } from '../../modules/game/BySide';
import type { Side } from '../../modules/game/Side';
import { join, vary } from '../../modules/utils/join';
import { CalloutLayoutModel } from './CalloutLayoutModel';

interface CalloutContainerInput {
  readonly numPlayers: number;
  readonly cardWidth: number;
  readonly cardHeight: number;
  /** The bidding panel is open, as a wheel. */
  readonly isTradeDialogShow: boolean;
  /** The bidding panel is open, as rows of buttons at the bottom of the table. */
  readonly isTradePanelShow: boolean;
  readonly playerToSide: (player: Player) => Side | undefined;
  readonly names: BySide<string>;
}

type Layouts = Readonly<Record<Side, CalloutLayoutModel>>;

/** Where the speech bubbles are and whether the bids are visible, which changes with the steps of a deal. */
export class CalloutContainerModel {
  readonly #input: CalloutContainerInput;
  readonly bidLayoutModels: Layouts;
  readonly offerLayoutModels: Layouts;
  @observableRef accessor showBids = false;

  constructor(input: CalloutContainerInput) {
    this.#input = input;
    this.bidLayoutModels = this.#createLayouts({});
    this.offerLayoutModels = this.#createLayouts({ isTradeDialogShow: false, isTradePanelShow: false });
  }

  get numPlayers(): number {
    return this.#input.numPlayers;
  }

  get isTradeDialogShow(): boolean {
    return this.#input.isTradeDialogShow;
  }

  playerToSide(player: Player): Side | undefined {
    return this.#input.playerToSide(player);
  }

  nameOf(side: Side): string {
    return this.#input.names[side] ?? '';
  }

  @computed get talonSide(): Side {
    return this.#input.playerToSide(Player.TALON) ?? 'North';
  }

  @action setShowBids(value: boolean): void {
    this.showBids = value;
  }

  readonly animateBidShow = async (): Promise<void> => {
    this.setShowBids(true);
    await delay(300);
  };

  readonly animateBidHide = async (): Promise<void> => {
    if (!this.showBids) return;
    this.setShowBids(false);
    await delay(200);
  };

  #createLayouts(differences: Partial<CalloutContainerInput>): Layouts {
    const talonSide = () => this.talonSide;
    const table = join(vary(this.#input, differences), {
      get talonSide() {
        return talonSide();
      },
    });
    const create = (side: Side) => new CalloutLayoutModel(join(table, { side }));
    return { South: create('South'), West: create('West'), North: create('North'), East: create('East') };
  }
}
