/*
 * Loads the answer module twice, as two browser tabs would, and checks that agreeing in both keeps
 * both marks. Server, name check and page are replaced by stubs, which leaves stored marks and
 * button state to test.
 */
import { beforeEach, expect, test, vi } from 'vitest';

vi.mock('../../../core/backend.ts', () => ({ send: async () => {} }));
vi.mock('../need-name.ts', () => ({ needName: () => true }));

beforeEach(() => {
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
  vi.stubGlobal('document', { createElement: () => ({}) });
});

/** Creates the buttons of these calls, in a tab of its own. */
async function openTab(...ids: number[]) {
  // Without this reset both imports would share one module, and with it the marks held in memory.
  vi.resetModules();
  const { fireButton } = await import('./answers.ts');
  return ids.map((id) => fireButton({ id, fires: 0, handle: '@Anna' } as never));
}

test('a device remembers the calls that its player agreed with, across tabs', async () => {
  // Both tabs exist before either press, so the second one starts with marks that lack call 1.
  const [[one], [other]] = [await openTab(1), await openTab(2)];
  one?.onclick?.({} as never);
  other?.onclick?.({} as never);
  expect((await openTab(1, 2, 3)).map(({ ariaPressed }) => ariaPressed)).toEqual(['true', 'true', 'false']);
});
