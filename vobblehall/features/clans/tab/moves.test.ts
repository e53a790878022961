import { expect, test, vi } from 'vitest';

async function open(curTab: string, hash: string) {
  // Modules are cached after their first import, so without a reset a later test would keep the
  // curTab of an earlier one.
  vi.resetModules();
  const history = { state: null, replaceState: vi.fn() };
  vi.stubGlobal('location', { hash, pathname: '/', search: '' });
  vi.stubGlobal('history', history);
  vi.stubGlobal('window', { scrollTo: () => {} });
  vi.doMock('../../../core/page/tabs.ts', () => ({ curTab }));
  return { history, ...(await import('./moves.ts')) };
}

// The second address must give null and not 12, as the whole value has to consist of digits.
test.each([
  ['#clans?clan=12', 12],
  ['#clans?clan=12)', null],
])('%s names the clan %s', async (hash, id) => {
  const { openClan } = await open('clans', hash);
  expect(openClan()).toBe(id);
});

test("switching to the player's clan keeps the address while in the city", async () => {
  const { selectPane, history } = await open('zezo', '#city');
  selectPane('mine');
  expect(history.replaceState).not.toHaveBeenCalled();
});
