import { AppError } from '../../../src/core/utils/AppError';
import { dataRoutes } from '../../../src/modules/persistence/data/dataRoutes';
import type { Data } from '../Data';
import type { PlayerRecord } from '../PlayersApi';
import { type Routes, requirePlayer } from './Route';

export const authRoutes = ({ accounts }: Data): Routes => ({
  async login(call) {
    const { username, pass } = call.read(dataRoutes.auth.login.body);
    return { token: await accounts.signIn(username, pass) };
  },
  async signup(call) {
    const { username, pass, email } = call.read(dataRoutes.auth.signup.body);
    await accounts.signUp(username, pass, email);
  },
});

export const userRoutes = ({ accounts, players }: Data): Routes => ({
  getUser(call) {
    const { id } = call.read(dataRoutes.user.getUser.body);
    const player = id === undefined ? requirePlayer(call) : players.byId(id);
    if (!player) throw new AppError(404, 'Not Found');
    return { ...toProfile(player), ...(player.id === call.player?.id && { email: player.email }) };
  },
  getBan: (call) => requirePlayer(call).bans,
  logEntry: (call) => accounts.logEntry(requirePlayer(call).id),
  requestDelete(call) {
    const { reason } = call.read(dataRoutes.user.requestDelete.body);
    accounts.askForEnd(requirePlayer(call).id, reason);
  },
});

/** A player as everybody may see them. */
export const toProfile = (player: PlayerRecord) => ({
  attendance: player.attendance,
  avatar: player.avatar,
  eloRating: { place: 0, points: 0, rating: 0 },
  id: player.id,
  rating: {
    diffing: { place: player.placeChange, rating: player.ratingChange },
    maxRating: player.maxRating,
    place: player.place,
    points: player.points,
    rating: player.rating,
  },
  role: player.isAdmin ? 'dravik.admin' : 'dravik.user',
  username: player.username,
});
