import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test.each([
  [7, 8, 'Your clan needs at least 8 of its 10 places filled to fight.'],
  [8, 7, 'That clan is not full enough to fight: 8 of the 10 places are needed.'],
])(
  'with %i members against %i, a clash is refused without a question',
  async (members, opponents, message) => {
    const ask = vi.fn();
    const buttons: Record<string, { onclick?: () => unknown }> = {};
    const { toasts } = await openCity({ player: '@anna' });
    vi.doMock('../../../shared/ask.ts', () => ({ ask }));
    vi.doMock('../../../panel/kit.ts', () => ({
      v3Box: () => ({ append() {} }),
      barOf: () => null,
      v3Btn: (_: object, text: string, onclick: () => unknown) => (buttons[text] = { onclick }),
    }));
    vi.doMock('./clan-row.ts', () => ({ clanRow: () => ({ append() {} }) }));
    (await import('./clash.ts')).install();
    const { showClan } = await import('./own-clan.ts');
    const clan = { members: members, eligible: members >= 8, officer: true };
    const incoming = [{ id: 1, tag: 'WOLF', members: opponents }];
    const state = { incoming, outgoing: [], targets: [], rules: { need: 8, cap: 10, hours: 48 } };
    showClan({} as never, clan as never, state as never);
    await buttons.Accept?.onclick?.();
    expect(toasts).toEqual([message]);
    expect(ask).not.toHaveBeenCalled();
  },
);
