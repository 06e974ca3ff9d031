import type { Suit } from '../../core/model/Suit';
import type { Settings } from './Settings';

/** The order of the suits in a hand, from left to right. Each digit of "ORDER_0213" stands for a `Suit`. */
export type SuitOrder = Settings['suitOrder'];

export const SuitOrder = {
  toArray: (order: SuitOrder): readonly Suit[] => Array.from(order.slice('ORDER_'.length), Number) as Suit[],
};
