import type { Card } from '../../../core/model/Card';
import * as ArrayUtils from '../../../core/utils/ArrayUtils';
import { Side } from '../../../modules/game/Side';
import type { CardDisplayModel } from './CardDisplayModel';
import { LayoutDimensions } from './LayoutDimensions';
import type { LayoutGroup } from './LayoutGroup';
import { SeatStep } from './SeatStep';

/** How long cards take to leave the table, whatever the speed of play, in ms. */
const LEAVE_TIME = 250;

/** How long a seat may differ from a deal that has changed, in ms. */
const CHECK_DELAY = 700;

/** A seat's share in the movements of a deal. Each completes when it is over, or when a reset has ended it. */
export class SeatSteps {
  readonly #seat: LayoutGroup;
  readonly #running = new Set<SeatStep>();
  /** Completes when every played card is on its way. */
  #cardIn: Promise<unknown> = Promise.resolve();
  #isReplayHintWanted = false;
  /** The seat was built anew while cards may have been on their way. */
  #mayHaveMissedStep = false;
  #checkTimer?: ReturnType<typeof setTimeout>;

  constructor(seat: LayoutGroup) {
    this.#seat = seat;
  }

  /** Empties the seat, and nothing that was about to happen comes after it. */
  readonly reset = (): void => this.#reset();

  /** The same, once the cards are back where they came from. */
  animateReset(): Promise<void> {
    return this.#run(async (step) => {
      const { items, layout } = this.#seat;
      this.#endOthers(step);
      for (const item of items) layout.setRemoveOut(item);
      if (items.length > 0) await step.pause(LEAVE_TIME);
      this.#reset(step);
    });
  }

  /** Deals the seat's cards as the deal stands now. */
  animateStart(isTween = true): Promise<void> {
    this.#mayHaveMissedStep = false;
    return this.#run((step) => this.#deal(step, isTween));
  }

  /** Brings a card to the trick, or to a place of the talon. */
  animateIn(card: Card, talonIndex?: number): Promise<unknown> {
    const cardIn = this.#run(async (step) => {
      await this.#settle(step);
      const item = await this.#findItem(card, step);
      const { layout } = this.#seat;
      if (!item) return;
      if (talonIndex === undefined) layout.setTable(item);
      else layout.setTalon(item, talonIndex);
    });
    this.#cardIn = Promise.all([this.#cardIn, cardIn]);
    return cardIn;
  }

  /** Hands the cards on the table to the side that has taken them. */
  animateOut(taker: Side): Promise<void> {
    return this.#run(async (step) => {
      const seat = this.#seat;
      await this.#seated(step);
      // One that is late must not stay behind in the next trick.
      await Promise.race([this.#cardIn, step.pause(LEAVE_TIME)]);
      const leaving = seat.items.filter((item) => item.isOnTable || item.layout.id.type === 'TALON');
      for (const item of leaving) seat.layout.setRemove(item, taker);
      if (leaving.length > 0) await step.pause(LEAVE_TIME);
      seat.removeItems((item) => item.isRemoved);
    });
  }

  /** Lays two cards away. */
  animateDrop(): Promise<void> {
    return this.#run(async (step) => {
      const seat = this.#seat;
      const layAway = (items: readonly CardDisplayModel[]) => {
        for (const item of items) seat.layout.setRemoveDrop(item, Side.opposite(seat.side));
      };
      await this.#seated(step);
      const { isOpen } = seat;
      const hidden = seat.items.filter((item) => item.isOnHome);
      layAway(isOpen ? seat.items.filter((item) => item.isOnDrop) : ArrayUtils.getRandomItems(hidden, 2));
      await step.pause(LEAVE_TIME);
      // A bot that plays an open hand uses no places for its drop, and may be faster than the talon's cards.
      if (isOpen) layAway(seat.items.filter(({ card }) => card !== undefined && !seat.hand.includes(card)));
      await step.pause(LEAVE_TIME);
      seat.removeItems((item) => item.isRemoved);
      while (!seat.isOpen && seat.items.length < seat.hand_length) seat.addItem();
      seat.recalculateLayout();
    });
  }

  /** The seat's card flies back, unless it still belongs to the trick. */
  resetTableCardsTween(): Promise<void> {
    return this.#run(async (step) => {
      const seat = this.#seat;
      for (const item of seat.items) {
        if (item.isOnTable && item.card !== seat.tableCard) seat.layout.setRemove(item, seat.side);
      }
      await step.until(() => !seat.isInTween);
      seat.removeItems((item) => item.isRemoved);
    });
  }

  /** Builds the seat anew as the deal stands now, without a movement. */
  actualizeClient(): Promise<void> {
    this.#mayHaveMissedStep = true;
    return this.#run(async (step) => {
      const seat = this.#seat;
      await this.#settle(step);
      if (seat.isTalonSide && seat.items.length === seat.hand_length) return;
      await this.#deal(step, false);
      seat.recalculateLayout(false);
    });
  }

  /** The deal has changed. After a refresh the seat may have missed the movement that led there. */
  checkLater(): void {
    clearTimeout(this.#checkTimer);
    if (!this.#mayHaveMissedStep) return;
    this.#checkTimer = setTimeout(() => {
      if (this.#running.size === 0 && !this.#seat.isComplete) void this.actualizeClient();
    }, CHECK_DELAY);
  }

  /** Turns the hidden cards of a replay up or down. Of several requests the last one holds. */
  toggleReplayHint(isOn: boolean): Promise<void> {
    this.#isReplayHintWanted = isOn;
    return this.#run(async (step) => {
      const seat = this.#seat;
      await step.until(() => !seat.isInTween);
      const isDone = this.#isReplayHintWanted !== isOn || seat.isReplayHintMode === isOn;
      if (isDone || (isOn && seat.isOpen)) return;
      seat.setReplayHintMode(isOn);
      await step.pause(LEAVE_TIME);
      seat.recalculateLayout();
    });
  }

  async #run(play: (step: SeatStep) => Promise<void>): Promise<void> {
    const step = new SeatStep();
    this.#running.add(step);
    try {
      await play(step);
    } catch (error) {
      if (!step.isEnded) throw error;
    } finally {
      this.#running.delete(step);
    }
  }

  #endOthers(step?: SeatStep): void {
    for (const other of this.#running) {
      if (other !== step) other.end();
    }
  }

  #reset(step?: SeatStep): void {
    this.#endOthers(step);
    this.#isReplayHintWanted = false;
    this.#seat.clear();
  }

  /** Until the seat has its cards. One that lost them while others play is not waited for. */
  #seated(step: SeatStep): Promise<void> {
    const { table } = this.#seat;
    return step.until(() => this.#seat.isReady || table.displayList.length > 0);
  }

  /** Until no card is about to get another place, either. */
  async #settle(step: SeatStep): Promise<void> {
    await this.#seated(step);
    await step.until(() => !this.#seat.isLayoutChange);
  }

  async #findItem(card: Card, step: SeatStep): Promise<CardDisplayModel | undefined> {
    const seat = this.#seat;
    if (seat.isOpen || seat.getItem(card)) {
      await step.until(() => seat.getItem(card) !== undefined);
      return seat.getItem(card);
    }
    const hidden = seat.items.filter((item) => item.card === undefined && !item.isOutOfHome);
    const [item] = ArrayUtils.getRandomItems(hidden, 1);
    item?.setCard(card);
    return item;
  }

  async #deal(step: SeatStep, isTween: boolean): Promise<void> {
    this.#reset(step);
    await step.until(() => !LayoutDimensions.isDefault(this.#seat.table.input.rootDimensions));
    this.#addCards(isTween);
  }

  #addCards(isTween: boolean): void {
    const seat = this.#seat;
    const { tableCard, layout } = seat;
    seat.dealItems();
    for (const item of seat.items) {
      if (item.card !== undefined && item.card === tableCard) layout.setTable(item, isTween);
      else seat.sendHome(item, isTween);
    }
  }
}
