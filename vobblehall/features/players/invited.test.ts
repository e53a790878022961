import { expect, test, vi } from 'vitest';
import { storeSignIn } from '../../core/player.ts';
import { ZEZO } from '../../map/state.ts';
import { lss } from '../../shared/device.ts';
import { giftsOf, v3Ref } from './invited.ts';

vi.mock('../../map/sync/loading.ts', async (original) => ({
  ...(await original<object>()),
  zezoLoad: async () => {},
}));

/** Signs a player in on a device where a friend's link was opened. */
async function open(handle: string, joined: Date, friend: string) {
  storeSignIn({ at: 'token', rt: '', exp: Number.POSITIVE_INFINITY, handle });
  Object.assign(ZEZO, { me: { handle, perks: { joined_at: joined.toISOString() } } });
  lss('korl-city-ref', friend);
  await v3Ref();
}

test('an invitation counts for each player of a device', async () => {
  const store = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => store.get(key) ?? null,
    setItem: (key: string, value: string) => void store.set(key, value),
    removeItem: (key: string) => void store.delete(key),
  });
  const requests: string[] = [];
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    requests.push(`${new URL(address).pathname.split('/').at(-1)} ${body}`);
    return Response.json({ plot: null });
  });
  // Anna tries her own link. Ben joins through a friend's, on the same computer.
  await open('@anna', new Date('2026-01-01'), '@anna');
  await open('@ben', new Date(), '@carla');
  expect(requests).toEqual(['empire_referral {"p_ref":"@carla"}']);

  // Dan tries his own link first.
  for (const friend of ['@dan', '@carla', '@carla']) await open('@dan', new Date(), friend);
  expect(requests).toHaveLength(2);
});

test.each([
  ['next door', { x: 41, y: 47 }, '+5,000 coins and a free plot next to them!'],
  ['across the street', { x: 42, y: 46 }, '+5,000 coins and a free plot near them!'],
  ['elsewhere', { x: 60, y: 46 }, '+5,000 coins and a free plot!'],
  ['nowhere, as all land is taken', null, '+5,000 coins!'],
])('an invited player reads that their plot is %s', (_, plot, expected) => {
  const land = [
    { x: 40, y: 46, handle: '@Carla' },
    { x: 62, y: 46, handle: '@ben' },
  ];
  Object.assign(ZEZO, { map: land });
  expect(giftsOf({ plot }, '@carla')).toBe(expected);
});
