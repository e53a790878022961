import http from 'node:http';
import net from 'node:net';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { bodyReader } from './bodies.ts';
import { json } from './http.ts';
import { httpServer } from './http-server.ts';

const limits = { players: 1000, guests: 100, together: 1500, silence: 150 };
const isSignedIn = async (authorization?: string) => authorization === 'Bearer good';
const doors = { 'POST /count': ({ body }: { body: Buffer }) => json(body.length) };
const server = httpServer(doors, bodyReader(isSignedIn, limits));
let port: number;

beforeAll(async () => {
  await new Promise<void>((ready) => server.listen(0, ready));
  port = (server.address() as net.AddressInfo).port;
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
});

/** Says how much it will send, sends a part of it and waits for an answer. */
function begin(size: number, sent: number, token = 'good') {
  const socket = net.connect(port);
  const answer = new Promise<string>((done) => {
    let text = '';
    socket.on('data', (part) => {
      text += part;
    });
    socket.on('close', () => done(text.split('\r\n')[0] ?? ''));
  });
  const headers = `Host: city\r\nAuthorization: Bearer ${token}\r\nContent-Length: ${size}`;
  socket.write(`POST /count HTTP/1.1\r\n${headers}\r\n\r\n${'x'.repeat(sent)}`);
  return { socket, answer };
}

async function post(size: number, token: string) {
  const headers = { authorization: `Bearer ${token}` };
  const answer = await fetch(`http://localhost:${port}/count`, {
    ...{ method: 'POST', headers, body: 'x'.repeat(size) },
  });
  return answer.status;
}

test('only who has signed in may send much', async () => {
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

test('whoever stops sending is dropped, and so is the slowest when there is no more room', async () => {
  const stopped = begin(1000, 10);
  expect(await stopped.answer).toContain('408');
  const slow = [begin(1000, 900), begin(1000, 500)];
  await new Promise((done) => setTimeout(done, 50));
  expect(await post(900, 'good')).toBe(200);
  expect(await slow[0]?.answer).toContain('503');
  slow[1]?.socket.write('x'.repeat(500));
  await new Promise((done) => setTimeout(done, 50));
  slow[1]?.socket.end();
  expect(await slow[1]?.answer).toContain('200');
});
