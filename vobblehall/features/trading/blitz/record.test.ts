import { beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => {
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
});

/** Loads the module as in another tab of the same device. */
async function openTab() {
  vi.resetModules();
  return import('./record.ts');
}

test('of two tabs, the better score stays the record, and the games of both count', async () => {
  const [one, other] = [await openTab(), await openTab()];
  one.countGame();
  other.countGame();
  one.keepScore(900);
  expect(other.keepScore(400)).toBe(900);
  const { RECORD, bestToday } = await openTab();
  expect([RECORD.best, RECORD.games, bestToday()]).toEqual([900, 2, 900]);
});
