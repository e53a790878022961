import { expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';
import { browserOn, tokenIn } from '../testing/on-x.ts';

const server = testServer();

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

test('nobody is led elsewhere with their tokens', async () => {
  const page = await browser()('careful', 'https://elsewhere.test/');
  expect(page?.origin).toBe(server.running.address);
  const forged = Buffer.from('state=any&page=https://elsewhere.test/').toString('base64url');
  const headers = { cookie: `korl-x=${forged}` };
  const answer = await server.fetch('/auth/v1/callback?code=any&state=any', { headers });
  expect(answer.headers.get('location')).toContain(server.running.address);
});

test('a way back that began in another browser signs nobody in', async () => {
  const answer = await server.fetch('/auth/v1/callback?code=any&state=any');
  expect(answer.headers.get('location')).toContain('error_description');
});
