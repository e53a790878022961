import { afterEach, expect, test, vi } from 'vitest';
import { call } from './calls.ts';

afterEach(() => vi.unstubAllGlobals());

test.each(['not_signed_in', 'x_only'])(
  'a refusal with %s makes the game check the sign-in',
  async (error) => {
    const player = { at: 'token', handle: '@anna', exp: Date.now() + 1e6 };
    const korlToken = vi.fn();
    vi.stubGlobal('localStorage', { getItem: () => JSON.stringify(player) });
    vi.stubGlobal('korlToken', korlToken);
    vi.stubGlobal('fetch', async () => Response.json({ error }, { status: 401 }));
    await expect(call('pass_checkin', {})).rejects.toThrow(error);
    expect(korlToken).toHaveBeenLastCalledWith('token');
  },
);
