import { expect, test, vi } from 'vitest';
import { readSettings } from '../../settings.ts';
import { Refused } from '../define.ts';
import type { HttpRequest } from '../http/http.ts';
import { rateLimit } from '../http/rate-limit.ts';
import { xPage } from '../outside/x.ts';
import { testServer } from '../testing/city.ts';
import { browserOn, tokenIn } from '../testing/on-x.ts';
import { xSignInRoutes } from './x-sign-in.ts';

const server = testServer();
/** Only Linux has this address by default. */
const LISTEN_ON = process.platform === 'linux' ? '127.0.0.2' : '';
const small = testServer({ LISTEN_ON, NEWCOMERS: '1' });

const browser = () => browserOn(server);

async function whoIs(page: URL | undefined) {
  const { handle } = await server.running.ask<{ handle: string }>(
    '/rest/v1/rpc/korl_login',
    {},
    tokenIn(page),
  );
  return handle;
}

test('a name on X belongs to the browser that picked it', async () => {
  const [anna, ben] = [browser(), browser()];
  expect(await whoIs(await anna('Anna_X'))).toBe('@Anna_X');
  expect(await whoIs(await anna('@anna_x'))).toBe('@Anna_X');
  expect(await ben('anna_x')).toBeUndefined();
});

test('players sign in where the city is served on a single address', async () => {
  expect(tokenIn(await browserOn(small)('anywhere'))).not.toBe('');
});

test('refuses too many new players from one network, with the reason', async () => {
  const { headers } = await small.fetch('/auth/v1/authorize?provider=x');
  const pick = (handle: string) => {
    const body = new URLSearchParams({ handle });
    return small.fetch(headers.get('location') ?? '', { method: 'POST', body });
  };
  await pick('anywhere');
  const page = await pick('one_too_many');
  expect(await page.text()).toContain('Too many new players came from your network.');
});

test('a busy city asks players to try again', async () => {
  const atomic = () => Promise.reject(new Refused('try_again', 503));
  const pick = xPage({ atomic } as never, readSettings({}).server)['POST /outside/x/authorize'];
  const visit = { address: new URL('http://city.test'), headers: {}, body: 'handle=anna' };
  expect((await pick?.(visit as never))?.body).toContain('The city needs a moment.');
});

test('never redirects tokens to another site', async () => {
  const page = await browser()('careful', 'https://elsewhere.test/');
  expect(page?.origin).toBe(server.running.address);
});

test('a callback in another browser or without cookies fails with a reason', async () => {
  const answer = await server.fetch('/auth/v1/callback?code=any&state=any');
  expect(answer.headers.get('location')).toMatch(/error_description=.*another\+browser.*cookies/);
});

test('limits codes checked with X per visitor, and checks none without a started sign-in', async () => {
  const request = vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => new Response('', { status: 400 }));
  const { page, server } = readSettings({});
  const settings = { ...page, ...server, xApi: 'https://x.test' };
  const routes = xSignInRoutes({
    settings,
    newcomers: rateLimit(1, 1),
    key: 'any key',
    self: () => '',
  } as never);
  const visit = (path: string, cookie = '') => {
    const address = new URL(`https://city.test/auth/v1/${path}`);
    const callback = { address, headers: { cookie }, from: '203.0.113.7' } as unknown as HttpRequest;
    return routes[`GET ${address.pathname}`]?.(callback);
  };
  const forged = Buffer.from('state=mine&verifier=any').toString('base64url');
  await visit('callback?state=mine&code=any', `korl-x=${forged}`);
  expect(request).not.toHaveBeenCalled();
  const { headers = {} } = (await visit('authorize?provider=x')) ?? {};
  const state = new URL(headers.location ?? '', 'https://city.test').searchParams.get('state');
  for (let tries = 0; tries < 100; tries++)
    await visit(`callback?state=${state}&code=any`, headers['set-cookie']);
  expect(request).toHaveBeenCalledTimes(60);
});

test("made-up codes of X don't block players on known devices", async () => {
  const [first, other] = [browser(), browser()];
  await first('known_here');
  const { headers } = await server.fetch('/auth/v1/authorize?provider=x');
  const state = new URL(headers.get('location') ?? '', server.running.address).searchParams.get('state');
  const cookie = headers.get('set-cookie') ?? '';
  for (let tries = 0; tries < 60; tries++)
    await server.fetch(`/auth/v1/callback?state=${state}&code=any`, { headers: { cookie } });
  expect(tokenIn(await other('new_here'))).toBe('');
  expect(tokenIn(await first('known_here'))).not.toBe('');
});
