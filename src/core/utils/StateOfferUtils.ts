import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import { isDummy } from './PlayerUtils';

/** Lists the seats that have to agree to an offer: all except defenders who passed and the dummy. */
export const getRequiredAccept = (round: Round): Player[] =>
  Player.ALL.filter((player) => !round.trade_reply[player].is_pass && !isDummy(player, round));

export const isGiveUpAllowed = (round: Round): boolean => round.convention.give_up && !round.is_misere;

export const isPlayerMadeOffer = (round: Round, player: Player | undefined): boolean =>
  round.offers.some((offer) => offer.owner === player);
