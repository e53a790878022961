import http from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, test, vi } from 'vitest';
import { httpServer } from './http-server.ts';

test('logs a hanging request once, while players still wait for it', async () => {
  const log = vi.spyOn(console, 'warn').mockReturnValue();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let waiting = 0;
  const hang = () => {
    waiting++;
    return new Promise<never>(() => {});
  };
  const server = httpServer({ 'GET /map': hang }, { accountOf: async () => undefined });
  await new Promise<void>((ready) => server.listen(0, ready));
  const { port } = server.address() as AddressInfo;
  for (let visit = 0; visit < 3; visit++) http.get({ port, path: '/map?token=secret' }).on('error', () => {});
  await vi.waitUntil(() => waiting === 3, 60_000);
  vi.advanceTimersByTime(10_000);
  vi.useRealTimers();
  expect(log.mock.calls).toEqual([['GET /map has taken more than 10 seconds.']]);
  server.close();
  server.closeAllConnections();
});
