// @vitest-environment happy-dom
import { cleanup, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { LobbyMatchSchema } from '../../../common/schema/LobbySchema';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { UserType } from '../UserType';
import { MatchRoomMeta } from './MatchRoomMeta';
import { TableMatchView } from './TableMatchView';

afterEach(cleanup);

test.each([
  ['during a game', true, 1],
  ['after its end', false, 0],
])('whether a player can take the place of a bot: %s', (_, isAccessible, ways) => {
  LanguageTranslations.locale = 'en';
  const table = new LobbyMatchSchema().assign({ numPlayers: 1, league: '1', isStarted: true, isAccessible });
  render(
    <TableMatchView
      data={new MatchRoomMeta('a', table, { user: UserType.GUEST })}
      nextEntrance={() => ({ side: 0, position: 0 })}
      enterMatch={() => {}}
      onUserPress={() => {}}
    />,
  );
  expect(screen.queryAllByText('Replace')).toHaveLength(ways);
});
