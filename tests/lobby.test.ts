import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { ScriptedPlayer } from '../server/support/ScriptedPlayer';
import type { DataApi } from '../src/ui/api/ApiProxy';
import { onlineStage } from './support/onlineStage';
import { newName } from './support/people';

const online = onlineStage('dev', { admins: ['boss'] });

async function openLobby(account: string): Promise<Page> {
  const page = await online.stage.open(`/dev/?page=lobby&language=en&account=${account}`);
  await page.getByRole('tablist').waitFor();
  return page;
}

test('everybody sees when a table is opened, players join and the game starts', async () => {
  const pages = await Promise.all(['Anna', 'boss'].map(openLobby));
  const names = ['owner', 'guest'].map(newName);
  const tokens = await Promise.all(names.map(online.server.signUp));
  const [owner, guest] = tokens.map((token) => new ScriptedPlayer({ url: online.server.url, token })) as [
    ScriptedPlayer,
    ScriptedPlayer,
  ];
  const see = async (check: (table: ReturnType<Page['getByRole']>) => Promise<void>) => {
    await Promise.all(pages.map((page) => check(page.getByRole('article').filter({ hasText: names[0] }))));
  };

  await owner.create({ pinCode: '0123' });
  await see(async (table) => {
    await table.getByText('Private table').waitFor();
    await expect.poll(() => table.getByText('Vacancy').count()).toBe(2);
  });
  await guest.join(owner.room.id, { pinCode: '0123' });
  await see((table) => expect.poll(() => table.getByText('Vacancy').count()).toBe(1));
  owner.confirm();
  guest.confirm();
  await see((table) => table.getByText('Replace').waitFor());

  // The user is told that the connection is lost, and the list works again afterwards.
  const [anna, boss] = pages as [Page, Page];
  await anna.context().setOffline(true);
  await anna.getByText('No connection').waitFor();
  await anna.context().setOffline(false);
  await expect.poll(() => anna.getByText('No connection').count()).toBe(0);
  await boss.getByText(/Online: \d/).waitFor();
  await Promise.all([owner.leave(), guest.leave()]);
});

test('the list scrolls to the top when the user has joined a table', async () => {
  const name = newName('Clara');
  const page = await openLobby(name);
  const { url, signUp } = online.server;
  const hosts = await Promise.all(
    ['a', 'b', 'c', 'd'].map(async (host) => {
      const player = new ScriptedPlayer({ url, token: await signUp(newName(host)) });
      await player.create();
      return player;
    }),
  );
  const clara = new ScriptedPlayer({ url, token: await signUp(name) });
  const tables = page.getByRole('article');
  await expect.poll(() => tables.count()).toBe(4);
  await tables.last().scrollIntoViewIfNeeded();
  await clara.join(hosts[0]!.room.id);
  const own = tables.first().filter({ hasText: name });
  await own.waitFor();
  await expect.poll(async () => (await own.boundingBox())!.y).toBeGreaterThan(0);
  await Promise.all([clara, ...hosts].map((player) => player.leave()));
});

test('of a thousand tables, only the first ones are rendered until the user scrolls', async () => {
  const page = await online.stage.open('/dev/?page=lobby&tables=1000');
  const tables = page.getByRole('article');
  await tables.first().waitFor();
  const count = await tables.count();
  expect(count).toBeLessThan(20);
  await tables.last().scrollIntoViewIfNeeded();
  await expect.poll(() => tables.count()).toBeGreaterThan(count);
});

interface LobbyPage {
  readonly api: DataApi;
  readonly token: { get(): string | null; set(value: string | null): void };
}

test('the data server answers all requests of a user, and refuses them after signing out', async () => {
  const username = newName('Boris');
  const page = await openLobby(username);
  const answers = await page.evaluate(async (username) => {
    const { api } = window as unknown as LobbyPage;
    const { id } = await api.user.getUser();
    const canvas = document.createElement('canvas');
    const picture = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/jpeg'));
    const content = new Uint8Array(await picture!.arrayBuffer());
    const failure = (call: Promise<unknown>) => call.catch(({ code }) => code);
    return {
      own: (await api.user.getUser()).email,
      lists: [
        await api.user.getBan(),
        await api.stats.games({ uid: id }),
        await api.stats.rating({ uid: id }),
        await api.leaders.getPro(),
        await api.leaders.getAmateur({ period: null }),
        await api.config.getAdsKeywords(),
        await api.daily.listQuests(),
        await api.daily.getLeaders({ period: '1 YEAR' }),
        [...(await api.daily.getQuestsDetails({ quests_id: [999] }))],
      ],
      news: (await api.changelog.list()).value.includes((await api.changelog.latest()).value),
      reset: (await api.password.askReset({ username, email: `${username}@example.org` })).isSent,
      quests: [
        (await api.daily.createNewQuest()).attempts,
        (await api.daily.recoverCurrentQuestData({ withPenalty: false })).attempts,
      ],
      silent: [
        await api.user.uploadImage({ data: { content, fileName: 'image', mimeType: 'image/jpeg' } }),
        await api.user.logEntry(),
        await api.user.registerNotificationToken({ token: 'a', type: 'fcm' }),
        await api.user.deleteNotificationToken(),
      ],
      refused: [
        await failure(api.auth.login({ username, pass: 'wrong' })),
        await failure(api.user.getUser({ id: 999 })),
        await failure(api.daily.stopQuest({ quest_id: 999 })),
        await failure(api.daily.checkQuestSolution({ quest_id: 999, turns: [] })),
      ],
    };
  }, username);
  expect(answers).toEqual({
    own: `${username}@example.org`,
    lists: Array(9).fill([]),
    news: true,
    reset: true,
    quests: [[], []],
    silent: [undefined, undefined, undefined, undefined],
    refused: [401, 404, 404, 404],
  });

  // This request is made just before the user signs out, so it still belongs to the old session.
  const code = await page.evaluate(async () => {
    const { api, token } = window as unknown as LobbyPage;
    const goodbye = api.user.deleteNotificationToken();
    token.set(null);
    await goodbye;
    return api.user.getUser().catch((error) => error.code);
  });
  expect(code).toBe(401);
});
