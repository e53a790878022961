import fs from 'node:fs';
import { expect, test } from 'vitest';
import { readSettings } from '../../settings.ts';
import type { HttpRequest } from '../http/http.ts';
import { testServer } from '../testing/city.ts';
import { pageRoutes } from './page.ts';

const server = testServer();

test.each([
  ['symbol=in.(AVAX,"KORL")&order=symbol.desc', 'KORL AVAX'],
  ['symbol=in.()', ''],
  ['symbol=like.A*&symbol=neq.AAPL', 'AMD AMZN ARKK AVAX'],
  ['symbol=not.ilike.*a*&symbol=gt.NZ', 'PLTR QQQ SMH SPY TLT UBER V VOO VTI WMT XLE'],
  ['or=(symbol.eq.KO,and(symbol.gte.V,symbol.not.in.(WMT,"a,b")))', 'KO V VOO VTI XLE'],
  ['not.or=(symbol.lt.V,symbol.gt.V)', 'V'],
  ['price=is.null', ''],
  ['price=not.is.null&limit=2&offset=1', 'AMD AMZN'],
])('a view answers %s', async (question, symbols) => {
  const order = question.includes('order') ? '' : '&order=symbol';
  const answer = await server.fetch(`/rest/v1/vobble_prices?select=coin:symbol&${question}${order}`);
  const rows: { coin: string }[] = await answer.json();
  expect(rows.map(({ coin }) => coin).join(' ')).toBe(symbols);
});

test('returns a column once, even if it is requested twice', async () => {
  const ask = async (select: string) =>
    (await server.fetch(`/rest/v1/vobble_prices?order=symbol&select=${select}`)).text();
  expect(await ask(`price,${'*,coin:symbol,'.repeat(500)}*`)).toHaveLength((await ask('*')).length);
});

test('disabled trading games return no rows', async () => {
  expect(await (await server.fetch('/rest/v1/desk_prices?select=*')).json()).toEqual([]);
});

test('browsers cache unchanged data, and versioned files for ever', async () => {
  const view = '/rest/v1/empire_items';
  const first = await server.fetch(view, { headers: { 'accept-encoding': 'gzip, br' } });
  expect(first.headers.get('content-encoding')).toBe('br');
  const headers = { 'if-none-match': first.headers.get('etag') ?? '' };
  expect((await server.fetch(view, { headers })).status).toBe(304);

  const markup = await (await server.fetch('/vobblehall/')).text();
  const script = /src="(\/assets\/[^"]+\?v=\w+)"/.exec(markup)?.[1] ?? '';
  const [part] = fs.readdirSync('.build/page/vobblehall/parts');
  const { pages } = await (await server.fetch('/vobblehall/zezo/atlas.json')).json();
  const caching = async (address: string) => (await server.fetch(address)).headers.get('cache-control');
  for (const marked of [script, `/vobblehall/parts/${part}`, `/vobblehall/zezo/${pages[0].day}`])
    expect(await caching(marked)).toContain('immutable');
  expect(await caching(script.replace(/\w+$/, '0'))).not.toContain('immutable');
  expect(markup.indexOf('SETTINGS =')).toBeLessThan(markup.indexOf(script));
  expect(markup).not.toContain('signingKey');
});

test('with several servers, scripts of another version are first requested from the others', async () => {
  const routes = pageRoutes(readSettings({}).page, '', true);
  const ask = (path: string) => {
    const address = new URL(path, server.running.address);
    return routes['GET /*']?.({ rest: address.pathname.slice(1), address } as HttpRequest);
  };
  // Two slashes would redirect to another host.
  const misspelt = `${server.running.address}//vobblehall/parts/gone.js`;
  for (const script of ['/vobblehall/game.js?v=0', '/vobblehall/parts/gone.js', misspelt]) {
    let answer = await ask(script);
    let tries = 0;
    for (; answer?.status === 302; tries++) answer = await ask(answer.headers?.location ?? '');
    expect(tries).toBeGreaterThan(5);
    expect(tries).toBeLessThan(20);
    expect(answer?.cache).not.toBe('forever');
  }
  expect(await ask('/vobblehall/zezo/atlas.json?v=0')).toMatchObject({ cache: 'unchanged' });
});

test.each([
  [true, 'mainnet', true],
  [true, 'local', false],
  [false, 'mainnet', false],
])(
  'the title promises AVAX only where it is won and real: %s, %s',
  async (avaxPrizes, chainNetwork, promised) => {
    const address = new URL('/vobblehall/', server.running.address);
    const routes = pageRoutes({ ...readSettings({}).page, avaxPrizes, chainNetwork });
    const answer = await routes['GET /*']?.({ rest: 'vobblehall/', address } as HttpRequest);
    const page = String(answer?.body);
    expect(/<title>.*win AVAX/.test(page)).toBe(promised);
    expect(page.includes('a share of the AVAX prize')).toBe(avaxPrizes);
    expect(page).not.toContain('prizes-->');
  },
);

test('links to the game have a preview with a picture', async () => {
  const siteAddress = 'https://city.example';
  const address = new URL('/vobblehall/', server.running.address);
  const routes = pageRoutes({ ...readSettings({}).page, siteAddress });
  const page = String((await routes['GET /*']?.({ rest: 'vobblehall/', address } as HttpRequest))?.body);
  for (const name of ['title', 'description'])
    expect(page).toMatch(`property="og:${name}" content="Korl Zezo`);
  const [, picture = ''] = /property="og:image" content="([^"]+)"/.exec(page) ?? [];
  expect(new URL(picture).origin).toBe(siteAddress);
  const answer = await server.fetch(new URL(picture).pathname);
  expect(answer.headers.get('content-type')).toBe('image/jpeg');
});

test('reads and compresses a file once for concurrent requests', async () => {
  const routes = pageRoutes(readSettings({}).page);
  const address = new URL('/vobblehall/game.js', server.running.address);
  const visit = { rest: address.pathname.slice(1), address } as HttpRequest;
  const answers = await Promise.all(Array.from({ length: 50 }, () => routes['GET /*']?.(visit)));
  expect(new Set(answers.map((answer) => answer?.body)).size).toBe(1);
});

test('an address without its last slash finds the page all the same', async () => {
  const answer = await server.fetch('/vobblehall?ref=0x1');
  expect(answer.headers.get('location')).toBe('/vobblehall/?ref=0x1');
});

/** A PNG header up to the size. */
function picture(sides: number) {
  const start = Buffer.from('\x89PNG\r\n\x1a\n\0\0\0\rIHDR________', 'latin1');
  start.writeUInt32BE(sides, 16);
  start.writeUInt32BE(sides, 20);
  return start;
}

/** A JPEG header up to the size. */
function drawn(width: number, height: number, end = '\xff\xd9') {
  const start = Buffer.from(`\xff\xd8\xff\xc0\0\x11\x08____${end}`, 'latin1');
  start.writeUInt16BE(height, 7);
  start.writeUInt16BE(width, 9);
  return start;
}

test('a drawing is stored once under its name, and served with its real type', async () => {
  const drawing = drawn(1000, 560);
  const headers = { 'content-type': 'text/html', 'x-upsert': 'false' };
  const store = async (body = drawing) => {
    const answer = await server.fetch('/storage/v1/object/charts/calls/a1.jpg', {
      method: 'POST',
      headers,
      body,
    });
    return answer.status;
  };
  for (const other of [drawn(560, 1000), picture(1000), drawn(1000, 560, '<script>alert(1)</script>')])
    expect(await store(other)).toBe(400);
  expect(await store()).toBe(200);
  expect(await store()).toBe(409);
  const response = await server.fetch('/storage/v1/object/public/charts/calls/a1.jpg');
  expect(response.headers.get('content-type')).toBe('image/jpeg');
  expect(Buffer.from(await response.arrayBuffer())).toEqual(drawing);
});

test('players can only upload valid pictures to their own folder, while signed in', async () => {
  const { access_token } = await server.running.join('@painter');
  const headers = { authorization: `Bearer ${access_token}` };
  const { sub } = JSON.parse(Buffer.from(access_token.split('.')[1] ?? '', 'base64url').toString());
  const store = async (folder: string, name: string, body = picture(256)) => {
    const options = { method: 'POST', headers, body };
    return (await server.fetch(`/storage/v1/object/${folder}/${name}.png`, options)).status;
  };
  expect(await store(`clanlogos/c/${sub}`, 'one')).toBe(200);
  for (const folder of ['clanlogos/c/somebody', 'clanlogos/c', `clanlogos/c/${sub}/deeper`, 'memes'])
    expect(await store(folder, 'one')).toBe(400);
  for (const body of [Buffer.from('only words'), picture(60_000), picture(256).subarray(0, 18)])
    expect(await store(`clanlogos/c/${sub}`, 'another', body)).toBe(400);
  await server.running.ask('/auth/v1/logout', {}, access_token);
  expect(await store(`clanlogos/c/${sub}`, 'two')).toBe(400);
});

test('other origins can send requests, and see which ones only read', async () => {
  const allowed = await server.fetch('/rest/v1/rpc/email_name_free', { method: 'OPTIONS' });
  expect(allowed.headers.get('access-control-allow-headers')).toContain('authorization');
  const body = JSON.stringify({ p_handle: '@somebody' });
  const reading = await server.fetch('/rest/v1/rpc/email_name_free', { method: 'POST', body });
  expect(reading.headers.get('x-reads')).toBe('1');
  expect(reading.headers.get('access-control-expose-headers')).toContain('x-reads');
});
