import { afterEach, expect, test, vi } from 'vitest';
import type { MessageAction } from '../../../core/message.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['are led out to what waits on another screen', () => {}, 1],
  ['stay for what is collected on the spot', async () => {}, 0],
])('players who lack coins in a home or on the market’s page %s', async (_, act, times) => {
  const { ZEZO } = await openCity({ player: '@Anna' });
  const showInCity = vi.fn();
  vi.doMock(import('../../../panel/in-the-city.ts'), async (original) => ({
    ...(await original()),
    showInCity,
  }));
  ZEZO.me = {} as never;
  vi.stubGlobal('navigator', {});
  vi.stubGlobal('location', { search: '' });
  vi.stubGlobal('HTMLDialogElement', class {});
  const home = { hidePopover: vi.fn(), matches: () => false };
  document.querySelectorAll = (() => [home]) as never;
  const { toast } = await import('../../../core/message.ts');
  let action: MessageAction | undefined;
  toast.wrap('test', () => (_text, _isNews, to) => {
    action = to;
  });
  const { refuse } = await import('../../../map/sync/refusing.ts');
  (await import('./earn-panel.ts')).install();
  const { COINS } = await import('../../../panel/best-move.ts');
  const move = { icon: '', title: '', text: '', button: 'Take them', act };
  COINS.test = { place: 1, waiting: () => 500, find: () => move };
  refuse('no_coins');
  action?.press();
  expect(home.hidePopover).toHaveBeenCalledTimes(times);
  expect(showInCity).toHaveBeenCalledTimes(times);
});

/** Installs the advice for players who lack coins. */
async function openPanel() {
  const city = await openCity({ player: '@Anna' });
  vi.stubGlobal('navigator', {});
  vi.stubGlobal('location', { search: '' });
  (await import('./earn-panel.ts')).install();
  const { refuse } = await import('../../../map/sync/refusing.ts');
  const { COINS } = await import('../../../panel/best-move.ts');
  const { rentSoFar } = await import('../../home-screen/best-move.ts');
  return { ...city, refuse, COINS, rentSoFar };
}

test('the number of waiting coins is what the button beside it brings', async () => {
  const { ZEZO, toasts, refuse, COINS, rentSoFar } = await openPanel();
  const { inTheTill } = await import('../../worlds/zire-vivi/till.ts');
  Object.assign(COINS, { rent: rentSoFar, park: inTheTill });
  for (const pending of [4000, 0]) {
    ZEZO.me = { balance: 50, pending, park_till: 10_000 } as never;
    refuse('no_coins');
  }
  expect(toasts).toEqual([
    'Not enough coins. 4,000 ¢ wait for you.',
    'Not enough coins. 10,000 ¢ wait for you.',
  ]);
});

test("a few waiting coins aren't offered to players who lack more", async () => {
  const { ZEZO, toasts, refuse, COINS, rentSoFar } = await openPanel();
  const { CERR } = await import('../../../map/sync/action-errors.ts');
  COINS.rent = rentSoFar;
  for (const pending of [3, 300]) {
    ZEZO.me = { balance: 50, pending } as never;
    refuse('no_coins');
  }
  expect(toasts).toEqual([CERR.no_coins, 'Not enough coins. 300 ¢ wait for you.']);
});

test("a message that leads to free coins doesn't suggest buying any", async () => {
  const { ZEZO, toasts, refuse, COINS } = await openPanel();
  const text = 'The wheel lets everybody win.';
  COINS.wheel = { place: 1, find: () => ({ icon: '', title: '', text, button: 'To the wheel', act() {} }) };
  ZEZO.me = { balance: 50 } as never;
  refuse('no_coins');
  expect(toasts).toEqual([`Not enough coins. ${text}`]);
});
