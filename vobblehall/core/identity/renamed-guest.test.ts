import { expect, test, vi } from 'vitest';

test('a guest whose name now belongs to an X account gets another one', async () => {
  const device = new Map([['korl-name', '"mira"']]);
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => device.get(key) ?? null,
    setItem: (key: string, value: string) => device.set(key, value),
  });
  vi.stubGlobal('document', { getElementById: () => null });
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) =>
    Response.json(`${JSON.parse(String(body)).p_handle}2`),
  );
  const showToast = vi.fn();
  (await import('../message.ts')).toast.wrap('test', () => showToast);
  const { handle, playerKnown } = await import('../player.ts');
  (await import('./renamed-guest.ts')).install();
  playerKnown();
  await vi.waitFor(() => expect(showToast).toHaveBeenCalledOnce());
  expect(handle()).toBe('@mira2');
  vi.unstubAllGlobals();
});
