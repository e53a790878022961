import { expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';

const server = testServer({ NEWCOMERS: '3' });

async function post(path: string, body: object, from: string) {
  const headers = { 'content-type': 'application/json', 'x-forwarded-for': from };
  return (await server.fetch(path, { method: 'POST', headers, body: JSON.stringify(body) })).status;
}

test('limits new accounts and guest names per address and hour', async () => {
  const signUp = (name: string, from: string) =>
    post('/auth/v1/signup', { email: `${name}@city.test`, password: 'lives here' }, from);
  const play = (name: string, from: string) =>
    post('/rest/v1/rpc/pass_checkin', { p_handle: name, p_device: name }, from);
  const [home, school] = ['203.0.113.7', '198.51.100.1'];
  expect(await signUp('one', home)).toBe(200);
  expect(await play('@two', home)).toBe(200);
  expect(await play('@three', home)).toBe(200);
  expect(await play('@four', home)).toBe(429);
  expect(await signUp('five', home)).toBe(429);
  expect(await play('@three', home)).toBe(200);
  expect(await play('@four', school)).toBe(200);
  // A home with IPv6 has 256 networks, and one customer may have 256 such homes.
  const parts = Array.from({ length: 20 }, (_, index) => (0xa00 + index).toString(16));
  const inside = await Promise.all(parts.map((part) => play(`@in${part}`, `2001:db8:1:${part}::1`)));
  expect(inside.filter((status) => status === 200)).toHaveLength(3);
  const results = await Promise.all(parts.map((part) => play(`@by${part}`, `2001:db8:2:${part}0::1`)));
  expect(results.filter((status) => status === 200).length).toBeLessThanOrEqual(15);
});
