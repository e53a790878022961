import { beforeEach, expect, test, vi } from 'vitest';

const anna = `0x${'a'.repeat(40)}`;
const bob = `0x${'b'.repeat(40)}`;
const me = `0x${'c'.repeat(40)}`;
const day = 86_400_000;
const store = new Map<string, string>();
const ask = vi.fn();

beforeEach(() => {
  store.clear();
  ask.mockReset().mockResolvedValue(Response.json({}));
  vi.stubGlobal('fetch', ask);
  vi.stubGlobal('SETTINGS', { backend: '', apiKey: 'key', siteAddress: 'https://korlan.example' });
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => store.get(key) ?? null,
    setItem: (key: string, value: string) => store.set(key, value),
  });
});

async function visit(search = '') {
  vi.stubGlobal('location', { search });
  vi.resetModules();
  const { referrals } = await import('./referrals.ts');
  return referrals;
}

test.each([
  ['an invitation in capitals', `?ref=${anna.replace(/a/g, 'A')}`, anna],
  ['a name instead of a wallet', '?ref=anna', null],
  ['a digit short', `?ref=${anna.slice(0, -1)}`, null],
  ["the visitor's own link", `?ref=${me}`, null],
])('%s', async (_case, search, inviter) => {
  store.set('korl-addr', me);
  expect((await visit(search)).of(bob)).toBe(inviter);
});

test('the first inviter stays for 90 days', async () => {
  await visit(`?ref=${anna}`);
  expect((await visit(`?ref=${bob}`)).of()).toBe(anna);
  const { t } = JSON.parse(store.get('korl-tref') ?? '');
  store.set('korl-tref', JSON.stringify({ a: anna, t: t - 90 * day }));
  expect((await visit()).of()).toBe(null);
  expect((await visit(`?ref=${bob}`)).of()).toBe(bob);
  expect((await visit()).of(bob)).toBe(null);
});

test('a wallet is recorded once, and again after a failure', async () => {
  const referrals = await visit(`?ref=${anna}`);
  ask.mockResolvedValueOnce(new Response('', { status: 500 }));
  for (const _time of [1, 2, 3]) await referrals.bind(me.toUpperCase().replace('X', 'x'));
  expect(ask).toHaveBeenCalledTimes(2);
  expect(JSON.parse(ask.mock.lastCall?.[1].body)).toEqual({ p_wallet: me, p_ref: anna });
  expect(referrals.link(me)).toBe(`https://korlan.example/?ref=${me}`);
});
