import { afterEach, expect, test, vi } from 'vitest';
import { anna, openCity, plot } from '../../../map/sync/city-for-tests.ts';

const HOUR = 3_600_000;

afterEach(() => {
  vi.useRealTimers();
  vi.doUnmock('./welcome-card.ts');
  vi.unstubAllGlobals();
});

/** Opens the game in a hidden window, for a player who was last here this many hours ago. */
async function openUnseen(hoursAgo: number, settings = {}) {
  vi.useFakeTimers();
  const greet = vi.fn();
  vi.doMock('./welcome-card.ts', () => ({ greet, install() {} }));
  const me: object = { ...anna, tiles: 1 };
  const last = { at: Date.now() - hoursAgo * HOUR, near: [] };
  const answers = { empire_me: () => me, empire_earn: { daily: { claimed: true } } };
  const store = {
    'korl-city-last': { '@anna': last },
    'korl-city-bal': { '@anna': anna.balance },
    'korl-city-set': { nSnd: false, ...settings },
  };
  const city = await openCity({ player: '@anna', store, answers });
  const documentElement = { setAttribute() {} };
  Object.assign(document, { hidden: true, addEventListener() {}, documentElement });
  (await import('./welcome-back.ts')).install();
  await city.zezoLoad();
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(5000);
  return { ...city, me, last, greet };
}

test.each([
  ['greeted once they look', null, 1],
  ['not greeted where they have just come from another device', 0, 0],
])('a player who left the game open is %s', async (_, elsewhere, times) => {
  const { me, greet } = await openUnseen(10);
  await vi.advanceTimersByTimeAsync(5 * HOUR);
  Object.assign(me, { elsewhere_at: elsewhere === null ? null : new Date().toISOString() });
  expect(greet).not.toHaveBeenCalled();
  Object.assign(document, { hidden: false });
  await vi.advanceTimersByTimeAsync(5000);
  expect(greet).toHaveBeenCalledTimes(times);
});

test('the greeting counts coins earned while the game was in the background', async () => {
  const { me, greet, zezoLoad } = await openUnseen(0);
  for (let hour = 1; hour <= 10; hour++) {
    await vi.advanceTimersByTimeAsync(HOUR);
    Object.assign(me, { balance: anna.balance + 35 * hour });
    // The page reloads the city after each notice.
    await zezoLoad();
  }
  Object.assign(document, { hidden: false });
  await zezoLoad();
  await vi.advanceTimersByTimeAsync(5000);
  expect(greet.mock.calls).toEqual([[350]]);
});

test("a game in the background doesn't count as a visit", async () => {
  const { kept, last } = await openUnseen(1);
  expect(JSON.parse(kept.get('korl-city-last') ?? '')['@anna'].at).toBe(last.at);
});

test.each([
  ['at once on their device, where they want that', { nSys: true }, ['Carrot · all ripe']],
  ['by the greeting alone', {}, []],
])('players who were away for half a day are told of their garden %s', async (_, settings, expected) => {
  const { toasts } = await openUnseen(12, settings);
  const notified: string[] = [];
  class Notice {
    static permission = 'granted';
    constructor(_title: string, { body }: NotificationOptions) {
      notified.push(body ?? '');
    }
  }
  vi.stubGlobal('Notification', Notice);
  const { storeNotices } = await import('../notices.ts');
  const ripe = {
    id: 1,
    at: new Date().toISOString(),
    text: '🥕 Carrot · all ripe',
    screen: 'village',
    world: 2,
  };
  storeNotices([ripe]);
  expect(notified).toEqual(expected);
  expect(toasts).toHaveLength(expected.length);
});

test('the greeting appears even if the city loads slowly', async () => {
  const { answers, greet } = await openUnseen(10);
  const slow = () => new Promise((later) => setTimeout(later, 20_000, [plot(10, 10)]));
  Object.assign(answers, { empire_map: slow });
  await vi.advanceTimersByTimeAsync(60_000);
  Object.assign(document, { hidden: false });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(greet).toHaveBeenCalledOnce();
});
