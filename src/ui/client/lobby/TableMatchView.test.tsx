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
  ['a game goes on', true, 1],
  ['it is over', false, 0],
])('a bot can be replaced as long as the table is open: %s', (_, isAccessible, ways) => {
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
