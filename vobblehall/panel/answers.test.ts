import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test("linking a wallet or acting reloads a screen's data, even if it is fresh", async () => {
  const { ZEZO, zezoLoad, zezoAct } = await openCity({ player: '@anna', answers: { empire_pet_buy: true } });
  const { cachedAnswer } = await import('./answers.ts');
  const ask = vi.fn(async () => ZEZO.me?.wallet ?? 'none');
  const cache = cachedAnswer('exchange', ask, { fresh: 60_000 });
  await zezoLoad();
  for (const wallet of [null, '0xa', '0xb']) {
    if (ZEZO.me) ZEZO.me.wallet = wallet;
    cache.now();
    await expect.poll(() => cache.now()).toBe(wallet ?? 'none');
  }
  expect(ask).toHaveBeenCalledTimes(3);
  await zezoAct('empire_pet_buy', {});
  cache.now();
  expect(ask).toHaveBeenCalledTimes(4);
});

test('news for a screen reloads its data, even if it is fresh', async () => {
  let mail = 'nothing new';
  await openCity({ player: '@anna' });
  const news = await vi.importActual<object>('../core/news/news.ts');
  vi.doMock('../core/news/news.ts', () => ({ ...news, versionsOf: () => mail }));
  const { cachedAnswer } = await import('./answers.ts');
  const ask = vi.fn(async () => []);
  const cache = cachedAnswer('invite', ask, { fresh: 60_000 });
  for (const message of ['nothing new', 'nothing new', 'a friend has joined']) {
    mail = message;
    cache.now();
  }
  expect(ask).toHaveBeenCalledTimes(2);
});

test("an older answer doesn't revert what the player has just claimed", async () => {
  await openCity({ player: '@anna' });
  const { cachedAnswer } = await import('./answers.ts');
  const respond: (() => void)[] = [];
  const goals = cachedAnswer(
    'goals',
    () => new Promise<{ claimed: number }>((resolve) => respond.push(() => resolve({ claimed: 1 }))),
  );
  goals.set({ claimed: 1 });
  void goals.read();
  goals.update((answer) => {
    answer.claimed = 2;
  });
  respond[0]?.();
  await new Promise((done) => setTimeout(done));
  expect([goals.now(), respond.length]).toEqual([{ claimed: 2 }, 2]);
});
