import http from 'node:http';
import net from 'node:net';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { bodyReader } from './bodies.ts';
import { json } from './http.ts';
import { httpServer } from './http-server.ts';

const limits = { players: 1000, guests: 100, total: 1500, idleTimeout: 150, discardTimeout: 500 };
const accountOf = async (authorization?: string) => (authorization === 'Bearer good' ? 'anna' : undefined);
const routes = { 'POST /count': ({ body }: { body: Buffer }) => json(body.length) };
const server = httpServer(routes, { accountOf, bodyOf: bodyReader(limits) });
const connections = new Map<number | undefined, net.Socket>();
let port: number;

beforeAll(async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  server.on('connection', (connection) => connections.set(connection.remotePort, connection));
  await new Promise<void>((ready) => server.listen(0, ready));
  port = (server.address() as net.AddressInfo).port;
});
afterAll(() => {
  vi.useRealTimers();
  server.closeAllConnections();
  server.close();
});

/** Waits until the server has received the text. `expect.poll` would advance the clock. */
async function send(socket: net.Socket, text: string) {
  const read = () => connections.get(socket.localPort)?.bytesRead ?? 0;
  const all = read() + text.length;
  socket.write(text);
  while (read() < all) await new Promise(setImmediate);
}

/** Starts a request, but sends only a part of its body. */
async function begin(size: number, sent: number, token = 'good') {
  const socket = net.connect(port);
  const answer = new Promise<string>((done) => {
    let text = '';
    socket.on('data', (part) => {
      text += part;
    });
    socket.on('close', () => done(text.split('\r\n')[0] ?? ''));
  });
  const headers = `Host: city\r\nAuthorization: Bearer ${token}\r\nContent-Length: ${size}`;
  await send(socket, `POST /count HTTP/1.1\r\n${headers}\r\n\r\n${'x'.repeat(sent)}`);
  return { socket, answer };
}

async function post(size: number, token: string) {
  const headers = { authorization: `Bearer ${token}` };
  const answer = await fetch(`http://localhost:${port}/count`, {
    ...{ method: 'POST', headers, body: 'x'.repeat(size) },
  });
  return answer.status;
}

test('only signed-in players can send large requests', async () => {
  expect([await post(100, 'bad'), await post(101, 'bad'), await post(1000, 'good')]).toEqual([200, 413, 200]);
  expect(await post(1001, 'good')).toBe(413);
  const unsized = new Promise((done) => {
    const request = http.request({ port, path: '/count', method: 'POST' }, ({ statusCode }) =>
      done(statusCode),
    );
    request.write('x'.repeat(60));
    request.end('x'.repeat(60));
  });
  expect(await unsized, 'without saying how much').toBe(413);
});

test('clients that only read after sending still get the error for a large request', async () => {
  const { socket, answer } = await begin(8_000_000, 0);
  socket.pause();
  await new Promise((sent) => socket.end('x'.repeat(8_000_000), sent as () => void));
  socket.resume();
  expect(await answer).toContain('413');
  const endless = await begin(8_000_000, 2000);
  await vi.advanceTimersByTimeAsync(limits.discardTimeout);
  expect(await endless.answer).toContain('413');
});

test('drops stalled requests, and the slowest one if there is no more room', async () => {
  const stopped = await begin(1000, 10);
  await vi.advanceTimersByTimeAsync(limits.idleTimeout);
  expect(await stopped.answer).toContain('408');
  const slowest = await begin(1000, 900);
  const slow = await begin(1000, 500);
  expect(await post(900, 'good')).toBe(200);
  await send(slowest.socket, 'x'.repeat(100));
  slowest.socket.end();
  expect(await slowest.answer).toContain('503');
  await send(slow.socket, 'x'.repeat(500));
  slow.socket.end();
  expect(await slow.answer).toContain('200');
});
