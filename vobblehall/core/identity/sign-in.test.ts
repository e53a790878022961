import { expect, test, vi } from 'vitest';

test.each([
  [
    'a proxy answers for a server that restarts',
    () => new Response('<h1>Bad Gateway</h1>', { status: 502 }),
    true,
  ],
  [
    'the name belongs to somebody else',
    () => Response.json({ error: 'handle_taken' }, { status: 400 }),
    false,
  ],
])('returning from X keeps the sign-in or discards it: %s', async (_, answer, isKept) => {
  vi.resetModules();
  const exp = Date.now() + 3_600_000;
  const device = new Map([['korl-auth', JSON.stringify({ at: 'new', rt: 'renews', exp })]]);
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => device.get(key) ?? null,
    setItem: (key: string, value: string) => device.set(key, value),
    removeItem: (key: string) => device.delete(key),
  });
  vi.stubGlobal('location', { href: 'http://city.test/', origin: 'http://city.test', hash: '', search: '' });
  vi.stubGlobal('fetch', async () => answer());
  const { afterLogin } = await import('./sign-in.ts');
  await afterLogin();
  expect(device.has('korl-auth')).toBe(isKept);
  vi.unstubAllGlobals();
});

test('a page restored by the back button reloads after a new sign-in', async () => {
  vi.resetModules();
  vi.doMock('../idle.ts', () => ({ whenIdle: () => {} }));
  vi.useFakeTimers();
  const device = new Map<string, string>();
  vi.stubGlobal('localStorage', { getItem: (key: string) => device.get(key) ?? null });
  const reload = vi.fn();
  vi.stubGlobal('location', { href: 'http://city.test/', hash: '', search: '', reload });
  const page = new EventTarget();
  vi.stubGlobal('window', page);
  (await import('./sign-in.ts')).install();
  const comeBack = () => page.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }));
  comeBack();
  expect(reload).not.toHaveBeenCalled();
  device.set('korl-auth', JSON.stringify({ at: 'new', rt: 'renews', exp: 0, handle: '@mira' }));
  comeBack();
  expect(reload).toHaveBeenCalledOnce();
  vi.useRealTimers();
  vi.doUnmock('../idle.ts');
  vi.unstubAllGlobals();
});

test.each([
  ['asked first where an account by e-mail is in use', 'korl-auth', 'email', 1],
  ['asked first where it was, until they logged out', 'korl-last-account', 'email', 1],
  ['led on where their account is on X', 'korl-last-account', 'x', 0],
])('a player who signs in with X is %s', async (_, key, kind, questions) => {
  vi.resetModules();
  const ask = vi.fn();
  vi.doMock('../../shared/ask.ts', () => ({ ask }));
  const record = JSON.stringify({ handle: '@mira', kind });
  vi.stubGlobal('localStorage', {
    getItem: (name: string) => (name === key ? record : null),
    setItem() {},
    removeItem() {},
  });
  const assign = vi.fn();
  vi.stubGlobal('location', { origin: 'http://city.test', pathname: '/', hash: '', search: '', assign });
  await (await import('./sign-in.ts')).signIn();
  expect(ask).toHaveBeenCalledTimes(questions);
  if (questions) expect(ask.mock.calls[0]?.[0].text).toContain('@mira stays as it is');
  expect(assign).toHaveBeenCalledTimes(1 - questions);
  vi.doUnmock('../../shared/ask.ts');
  vi.unstubAllGlobals();
});
