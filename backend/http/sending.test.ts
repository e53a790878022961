import fs from 'node:fs/promises';
import http from 'node:http';
import type { AddressInfo } from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { httpServer } from './http-server.ts';

let dir: string;
const routes = {
  'GET /picture': () => ({
    file: path.join(dir, 'picture'),
    type: 'image/png',
    etag: 'a',
    cache: 'forever' as const,
  }),
};
const server = httpServer(routes, { accountOf: async () => undefined });

beforeAll(async () => {
  dir = await fs.mkdtemp(path.join(os.tmpdir(), 'sent-'));
  await fs.writeFile(path.join(dir, 'picture'), Buffer.alloc(8_000_000, 'x'));
  await new Promise<void>((ready) => server.listen(0, ready));
});
afterAll(async () => {
  server.close();
  await fs.rm(dir, { recursive: true });
});

test('sends whole files, and closes them even if the client disconnects', async () => {
  const files: fs.FileHandle[] = [];
  const { open } = fs;
  vi.spyOn(fs, 'open').mockImplementation(async (...args) => {
    const file = await open(...args);
    files.push(file);
    return file;
  });
  const address = `http://localhost:${(server.address() as AddressInfo).port}/picture`;
  const whole = await fetch(address);
  expect((await whole.arrayBuffer()).byteLength).toBe(8_000_000);
  const head = await fetch(address, { method: 'HEAD' });
  expect(head.headers.get('content-length')).toBe('8000000');
  const second = await fetch(address, { headers: { 'if-none-match': whole.headers.get('etag') ?? '' } });
  expect(second.status).toBe(304);
  await new Promise<void>((left) => {
    const request = http.get(address, () => request.destroy());
    request.on('error', () => {}).once('close', left);
  });
  expect(files).toHaveLength(3);
  await expect.poll(() => files.every(({ fd }) => fd === -1)).toBe(true);
});
