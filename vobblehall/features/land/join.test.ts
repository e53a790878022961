import { expect, onTestFinished, test, vi } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

vi.mock('../../shared/ask.ts', () => ({
  askChoice: async (_: object, [, byEmail]: { value(): void }[]) => byEmail?.value,
}));

test.each([
  ['a newcomer is led to a new account', null, 'signup'],
  [
    'a player who has logged out is led to the login',
    { at: 'token', handle: '@anna', kind: 'email' },
    'login',
  ],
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

test.each([
  ['an expired sign-in is explained', '@anna', 'Your sign-in has expired. Sign in again to play.'],
  ['guests read which account they need', '', 'Sign in with X or an email account to build.'],
])('%s, with a button to sign in', async (_, player, message) => {
  const refused = new Error(JSON.stringify({ error: 'not_signed_in' }));
  await openCity({ player, answers: { empire_mycity_like: refused, token: refused } });
  const { toast } = await import('../../core/message.ts');
  const { rpc } = await import('../../core/backend.ts');
  const { refuse } = await import('../../map/sync/refusing.ts');
  const { cErr } = await import('../../map/sync/action-errors.ts');
  const shown = new Set<string>();
  toast.after('test', (text, _isNews, action) => shown.add(`${text} [${action?.text}]`));
  (await import('./join.ts')).install();
  await rpc('empire_mycity_like', { p_handle: '@ben' }).catch((error) => refuse(error));
  expect([...shown]).toEqual([`${message} [Sign in]`]);
  expect(['sign_in', 'not_signed_in'].map((code) => cErr(code))).toEqual([message, message]);
});

test('shows an expired sign-in in each window, but not the day after', async () => {
  const first = await openCity({ player: '@anna' });
  (await import('./join.ts')).install();
  (await import('../../core/player.ts')).signOut(true);
  let { kept } = first;
  async function openWindow() {
    const store = Object.fromEntries([...kept].map(([key, text]) => [key, JSON.parse(text)]));
    const window = await openCity({ store });
    kept = window.kept;
    (await import('./join.ts')).install();
    (await import('../../core/player.ts')).playerKnown();
    return window.toasts;
  }
  const message = 'Your sign-in has expired. Sign in again to play.';
  expect([await openWindow(), await openWindow()]).toEqual([[message], [message]]);
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 86_400_000 });
  onTestFinished(() => void vi.useRealTimers());
  expect(await openWindow()).toEqual([]);
});
