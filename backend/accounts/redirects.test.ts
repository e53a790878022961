import { expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';

const server = testServer();

/** The server's address behind an https proxy. */
const secure = () => server.running.address.replace('http:', 'https:');

test('signing in with X over https returns over https', async () => {
  let at = `${secure()}/auth/v1/authorize?provider=x`;
  async function go(options?: RequestInit) {
    const { headers } = await server.fetch(at.replace(secure(), ''), options);
    at = new URL(headers.get('location') ?? '', at).href;
    expect(at).toContain(`${secure()}/`);
    return headers.get('set-cookie') ?? '';
  }
  const cookie = await go();
  await go({ method: 'POST', body: new URLSearchParams({ handle: 'ada' }) });
  await go({ headers: { cookie } });
  expect(at).toContain('access_token');
});

test('links in mails use https, too', async () => {
  await server.running.join('@ben');
  const body = JSON.stringify({ email: 'ben@city.test' });
  await server.fetch('/auth/v1/recover', { method: 'POST', headers: { origin: secure() }, body });
  const mails = await server.fetch(server.running.mails());
  expect(await mails.text()).toContain(`${secure()}/auth/v1/verify`);
});
