import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from './sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
});

async function openApi(player: string) {
  const city = await openCity({ player });
  return { ...city, ...(await import('./page-api.ts')) };
}

test('listeners get messages and new panels, even if one of them fails', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { pageApi, ZEZO, zezoAct, toasts } = await openApi('');
  const received: string[] = [];
  pageApi.onToast((text, isRefusal) => received.push(isRefusal ? text : ''));
  pageApi.onToast(() => {
    throw new Error('no');
  });
  pageApi.onPanel(() => received.push(`panel ${ZEZO.tabv}`));
  const { solutions } = await import('./sync/refusing.ts');
  solutions.sign_in = () => ({ message: 'All your plots are built on.' });
  await zezoAct('empire_build', {});
  pageApi.panel('cars');
  pageApi.panel();
  pageApi.select(3, 4);
  expect(received).toEqual([...toasts, 'panel cars', 'panel cars', 'panel cars']);
  expect(toasts).toHaveLength(1);
  expect(ZEZO.sel).toEqual({ x: 3, y: 4 });
});

test.each([
  ['', null],
  ['@anna', { h: '@anna', a: null }],
])('returns the player signed in as "%s"', async (player, expected) => {
  const { pageApi } = await openApi(player);
  expect(pageApi.who()).toEqual(expected);
});
