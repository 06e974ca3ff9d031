import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import { isDummy } from './PlayerUtils';

/** Whose consent an offer needs: the declarer and every defender who did not pass. */
export const getRequiredAccept = (round: Round): Player[] =>
  Player.ALL.filter((player) => !round.trade_reply[player].is_pass && !isDummy(player, round));

export const isGiveUpAllowed = (round: Round): boolean => round.convention.give_up && !round.is_misere;

export const isPlayerMadeOffer = (round: Round, player: Player | undefined): boolean =>
  round.offers.some((offer) => offer.owner === player);
