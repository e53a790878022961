import { expect, test, vi } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

vi.mock('../../shared/ask.ts', () => ({
  askChoice: async (_: object, [, byEmail]: { value(): void }[]) => byEmail?.value,
}));

test.each([
  ['a newcomer is led to a new account', null, 'signup'],
  ['whoever has logged out is led back to theirs', { at: 'token', handle: '@anna', kind: 'email' }, 'login'],
])('%s', async (_, record, screen) => {
  const open = vi.fn();
  await openCity({ store: { 'korl-auth': record } });
  vi.stubGlobal('korlAcct', { open });
  const { signOut } = await import('../../core/player.ts');
  const { join } = await import('./join.ts');
  signOut(true);
  await join();
  expect(open).toHaveBeenCalledWith(screen);
});
