import { afterEach, expect, test, vi } from 'vitest';
import { setPassword } from './screens.ts';

afterEach(() => vi.unstubAllGlobals());

test('a new password can be sent again after a lost answer, but the old one is refused', async () => {
  let current = 'the old one';
  let isLost = true;
  const reload = vi.fn();
  const storage = new Map<string, string>();
  vi.stubGlobal('location', { reload });
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => storage.get(key) ?? null,
    setItem: (key: string, value: string) => storage.set(key, value),
  });
  vi.stubGlobal('fetch', async (address: string, { body = '' }) => {
    if (!address.endsWith('/user')) return Response.json({ handle: '@anna' });
    const { password } = JSON.parse(body);
    if (password === current) return Response.json({ error: 'same_password' }, { status: 422 });
    current = password;
    if (isLost) throw new TypeError('Failed to fetch');
    return Response.json({});
  });
  const screen = setPassword({ at: 'token', rt: '', exp: 0 });
  for (const password of ['the old one', 'the old one'])
    await expect(screen.submit({ password })).rejects.toThrow('same_password');
  await expect(screen.submit({ password: 'a new one' })).rejects.toThrow('Failed to fetch');
  isLost = false;
  await screen.submit({ password: 'a new one' });
  expect(reload).toHaveBeenCalledOnce();
});
