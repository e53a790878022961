import { expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';

const server = testServer();

/** A browser that goes to X and picks a name there; it keeps its cookies, and tells what the page gets to read. */
function browser() {
  const cookies = new Map<string, string>();
  async function go(path: string, options: RequestInit = {}) {
    const cookie = [...cookies].map((pair) => pair.join('=')).join('; ');
    const answer = await server.fetch(path.replace(server.running.address, ''), {
      ...options,
      headers: { cookie },
    });
    for (const line of answer.headers.getSetCookie()) {
      const [name = '', value = ''] = line.split(';')[0]?.split('=') ?? [];
      cookies.set(name, value);
    }
    return answer.headers.get('location') ?? '';
  }
  return async (name: string, page = '/vobblehall/') => {
    const form = await go(`/auth/v1/authorize?provider=x&redirect_to=${encodeURIComponent(page)}`);
    const callback = await go(form, { method: 'POST', body: new URLSearchParams({ handle: name }) });
    return callback ? new URL(await go(callback)) : undefined;
  };
}

async function whoIs(page: URL | undefined) {
  const token = new URLSearchParams(page?.hash.slice(1)).get('access_token') ?? '';
  return (await server.running.ask<{ handle: string }>('/rest/v1/rpc/korl_login', {}, token)).handle;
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
