import http from 'node:http';
import { SignJWT } from 'jose';
import { afterAll, expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';

const SIGNING_KEY = 'only for this test, and long enough';
const server = testServer({ SIGNING_KEY });

/** Sends the path unchanged. `fetch` would normalise it. */
function send(method: string, path: string, headers = {}, body: string | Buffer = '') {
  return new Promise<{ status: number; text: string }>((done, failed) => {
    const request = http.request(server.running.address, { method, path, headers }, async (answer) => {
      let text = '';
      for await (const part of answer) text += part;
      done({ status: answer.statusCode ?? 0, text });
    });
    request.on('error', failed).end(body);
  });
}

const view = '/rest/v1/empire_board';
const login = '/rest/v1/rpc/korl_login';
const look = '/rest/v1/rpc/empire_set_look';

test.each([
  ['broken JSON', 'POST', login, 400, '{"a":'],
  ['a list for an object', 'POST', login, 400, '[1]'],
  ['nothing for an object', 'POST', login, 400, 'null'],
  ['an unknown procedure', 'POST', '/rest/v1/rpc/nope', 404],
  ['a procedure with a name from Object.prototype', 'POST', '/rest/v1/rpc/constructor', 404],
  ['a function with a name from Object.prototype', 'POST', '/functions/v1/toString', 404],
  ['a text for a number', 'POST', '/rest/v1/rpc/empire_rate', 400, '{"px":"1","py":1}'],
  ['a number beyond all plots', 'POST', '/rest/v1/rpc/empire_rate', 400, '{"px":1e300,"py":1}'],
  [
    'a character that no database takes',
    'POST',
    '/rest/v1/rpc/email_name_free',
    400,
    '{"p_handle":"\\u0000"}',
  ],
  ['a lone surrogate in a name', 'POST', '/rest/v1/rpc/email_name_free', 400, '{"p_handle":"\\ud83c"}'],
  ['a lone surrogate in a look', 'POST', look, 400, '{"p_look":["\\ud83c"]}', 'bad_look'],
  // The text is valid: only guests are refused.
  ['a guest with a path', 'POST', look, 400, String.raw`{"p_look":{"t":"C:\\udata"}}`, 'not_signed_in'],
  ['lists in lists without end', 'POST', look, 400, `{"p_look":${'['.repeat(9000)}${']'.repeat(9000)}}`],
  ['the same in an address', 'POST', '/auth/v1/recover', 400, '{"email":"a\\u0000@city.test"}'],
  ['a row for a table of ours', 'POST', '/rest/v1/players', 404, '{"handle":"@me"}'],
  ['a table that is no view', 'GET', '/rest/v1/players', 404],
  ['a table of the database', 'GET', '/rest/v1/pg_user', 404],
  ['a view with a name from Object.prototype', 'GET', '/rest/v1/constructor', 404],
  ['SQL for a view', 'GET', '/rest/v1/empire_board%22;drop%20table%20players;--', 404],
  ['an unknown column', 'GET', `${view}?select=password`, 400],
  ['SQL for a column', 'GET', `${view}?select=handle%22%20from%20players;--`, 400],
  ['SQL for a new name', 'GET', `${view}?select=a%22;drop%20table%20players:handle`, 400],
  ['SQL for an order', 'GET', `${view}?order=handle;drop%20table%20players`, 400],
  ['SQL for a limit', 'GET', `${view}?limit=1;drop%20table%20players`, 400],
  ['SQL for a filter', 'GET', `${view}?handle=eq%20'a';drop%20table%20players`, 400],
  ['SQL for a state', 'GET', `${view}?handle=is.null;drop%20table%20players`, 400],
  ['a filter without its end', 'GET', `${view}?or=(handle.eq.a`, 400],
  ['a word for a number', 'GET', `${view}?level=eq.many`, 400],
  ['a pattern for a number', 'GET', `${view}?level=like.*1*`, 400],
  ['brackets without end', 'GET', `${view}?or=${'(or'.repeat(2000)}${')'.repeat(2000)}`, 400],
  ['more conditions than anybody has', 'GET', `${view}?${'handle=like.*a*&'.repeat(500)}`, 400],
  [
    'an incomplete escape for the market',
    'GET',
    '/functions/v1/mc-gt?p=/networks/avax/pools/%25E0%25A4%25A',
    404,
  ],
  ['a way out of the page', 'GET', '/vobblehall/../../package.json', 404],
  ['a hidden way out', 'GET', '/vobblehall/..%2f..%2f..%2fpackage.json', 404],
  ['a way out through backslashes', 'GET', '/vobblehall/..%5c..%5cpackage.json', 404],
  ['an incomplete escape', 'GET', '/vobblehall/%E0%A4%A', 400],
  ['the end of a name', 'GET', '/vobblehall/index.html%00.png', 404],
  ['another host', 'GET', 'http://elsewhere.test/', 400],
  ['an unsupported method', 'DELETE', view, 404],
  [
    'a picture outside of its bucket',
    'GET',
    '/storage/v1/object/public/charts/..%2f..%2fcity/PG_VERSION',
    400,
  ],
  ['a picture in no bucket', 'POST', '/storage/v1/object/other/a.png', 400, 'x'],
  ['a page for a picture', 'POST', '/storage/v1/object/charts/a.png', 400, '<script>alert(1)</script>'],
  ['a picture from a guest', 'POST', '/storage/v1/object/clanlogos/a.png', 400, '\x89PNG\r\n\x1a\n'],
  ['a body without end', 'POST', login, 413, 'x'.repeat(3_000_000)],
])('%s is refused', async (_what, method, path, status, body = '', code = '') => {
  const answer = await send(method, path, {}, Buffer.from(body, 'latin1'));
  expect(answer.status).toBe(status);
  expect(answer.text).toContain(code);
  expect(answer.text).not.toMatch(/select|players|devDependencies/);
});

test('values that contain SQL are treated as text', async () => {
  const answer = await send('GET', `${view}?handle=eq.'%20or%20true;%20drop%20table%20players;--`);
  expect(answer).toEqual({ status: 200, text: '[]' });
});

function signed(key: string, expires: string, audience = 'authenticated') {
  return new SignJWT({ session: 'any' })
    .setProtectedHeader({ alg: 'HS256' })
    .setSubject('any')
    .setAudience(audience)
    .setExpirationTime(expires)
    .sign(new TextEncoder().encode(key));
}

test('tokens that are forged, expired or meant for others are refused', async () => {
  const unsigned = `${btoa('{"alg":"none"}')}.${btoa('{"sub":"any","aud":"authenticated"}')}.`;
  const tokens = [
    await signed('a key of somebody else', '1h'),
    await signed(SIGNING_KEY, '-1s'),
    await signed(SIGNING_KEY, '1h', 'others'),
    unsigned,
    'nonsense',
  ];
  for (const token of tokens) {
    const answer = await send('POST', login, { authorization: `Bearer ${token}` }, '{}');
    expect(answer).toMatchObject({ status: 401, text: expect.stringContaining('not_signed_in') });
  }
});

test('test mails can only be read at their secret address', async () => {
  const mails = server.running.mails();
  expect((await send('GET', mails)).status).toBe(200);
  expect((await send('GET', '/outside/mail')).status).toBe(403);
  expect((await send('GET', `${mails}x`)).status).toBe(403);
});

afterAll(async () => {
  const board = await send('GET', `${view}?select=handle&limit=3`);
  expect(JSON.parse(board.text)).toHaveLength(3);
  expect(server.running.errorLog()).toBe('');
});
