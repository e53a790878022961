import net from 'node:net';
import { expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';

let sent = '';
const mailServer = net.createServer((mailer) => {
  let isMail = false;
  mailer.write('220 ready\r\n');
  mailer.on('data', (data) => {
    if (isMail) sent += data;
    if (!isMail || sent.endsWith('\r\n.\r\n'))
      mailer.write(String(data).startsWith('DATA') ? '354 go\r\n' : '250 ok\r\n');
    isMail = String(data).startsWith('DATA') || (isMail && !sent.endsWith('\r\n.\r\n'));
  });
});
await new Promise<void>((ready) => mailServer.listen(0, ready));
const { port } = mailServer.address() as net.AddressInfo;

const server = testServer({ MAIL_SERVER: `smtp://localhost:${port}`, SITE_ADDRESS: 'https://city.test' });

interface Tokens {
  access_token: string;
  refresh_token: string;
}

function auth<Answer = Tokens>(path: string, body = {}, token = '') {
  return server.running.ask<Answer>(`/auth/v1/${path}`, body, token);
}

function whoIs({ access_token }: Tokens) {
  return server.running.ask<{ handle: string }>('/rest/v1/rpc/korl_login', {}, access_token);
}

test('a sign-in works in all tabs until the player logs out', async () => {
  const first = await server.running.join('@tabs');
  const refresh = () => auth('token?grant_type=refresh_token', { refresh_token: first.refresh_token });
  const tabs = await Promise.all([refresh(), refresh()]);
  for (const tab of tabs) expect(await whoIs(tab)).toMatchObject({ handle: '@tabs' });
  await auth('logout', {}, first.access_token);
  await expect(whoIs(tabs[0])).rejects.toThrow('not_signed_in');
  await expect(refresh()).rejects.toThrow('not_signed_in');
});

test('logging out with an expired token ends the sign-in', async () => {
  const { access_token, refresh_token } = await server.running.join('@asleep');
  const { session } = JSON.parse(Buffer.from(access_token.split('.')[1] ?? '', 'base64url').toString());
  await server.running.advance(3601, 'city');
  await auth('logout', { session }, access_token);
  await expect(auth('token?grant_type=refresh_token', { refresh_token })).rejects.toThrow('not_signed_in');
});

test('a mail link resets the password once, and ends other sign-ins and links', async () => {
  const stolen = await server.running.join('@lost');
  for (const page of [
    'https://elsewhere.test/',
    'https://city.test//elsewhere.test/..%2fvobblehall/parts/any.js',
  ])
    await auth(`recover?redirect_to=${encodeURIComponent(page)}`, { email: 'LOST@city.test' });
  const text = sent.replaceAll('=\r\n', '').replaceAll('=3D', '=');
  const links = Array.from(text.matchAll(/https:\/\/city\.test(\/auth\/\S+)/g), ([, path]) => path ?? '');
  const [older = '', link = ''] = links;
  for (const method of ['HEAD', 'GET']) expect((await server.fetch(link, { method })).status).toBe(200);
  const open = (path = link) => server.fetch(path, { method: 'POST' });
  const back = new URL((await open()).headers.get('location') ?? '');
  expect(back.href).toMatch(/^https:\/\/city\.test\/vobblehall\/#/);
  const tokens = Object.fromEntries(new URLSearchParams(back.hash.slice(1))) as unknown as Tokens;
  expect(tokens).toMatchObject({ type: 'recovery' });
  for (const again of [open(), server.fetch(link)])
    expect((await again).headers.get('location')).toContain('error_description');

  const set = async (password: string) => {
    const headers = { authorization: `Bearer ${tokens.access_token}` };
    return (
      await server.fetch('/auth/v1/user', { method: 'PUT', headers, body: JSON.stringify({ password }) })
    ).text();
  };
  expect(await set('short')).toContain('password should be');
  expect(await set('@lost lives here')).toContain('same_password');
  await set('found again');
  await expect(whoIs(stolen)).rejects.toThrow('not_signed_in');
  expect(await whoIs(tokens)).toMatchObject({ handle: '@lost' });
  expect((await open(older)).headers.get('location')).toContain('error_description');
  await auth('token?grant_type=password', { email: 'lost@city.test', password: 'found again' });
});

test('password guessing is limited without locking out the owner', async () => {
  await server.running.join('@guessed');
  const email = 'guessed@city.test';
  const post = (path: string, body: object, cookie = '') => {
    const headers = { 'x-forwarded-for': '203.0.113.7', cookie };
    return server.fetch(`/auth/v1/${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
  };
  const guess = async (password: string, cookie?: string) =>
    (await post('token?grant_type=password', { email, password }, cookie)).status;
  const right = '@guessed lives here';
  const first = await post('token?grant_type=password', { email, password: right });
  for (let tries = 0; tries < 10; tries++) expect(await guess('12345678')).toBe(400);
  expect(await guess(right)).toBe(429);
  expect(await guess(right, first.headers.get('set-cookie') ?? '')).toBe(200);
  expect((await post('recover', { email })).status).toBe(200);
});

test.each(['a1,victim@city.test', 'a;victim@city.test', 'a<victim@city.test>', '"a"victim@city.test'])(
  '%s is no address',
  async (email) => {
    await expect(auth('signup', { email, password: 'long enough' })).rejects.toThrow('bad_email');
  },
);
