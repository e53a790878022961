import type { AddressInfo } from 'node:net';
import { expect, test, vi } from 'vitest';
import { httpServer } from '../http/http-server.ts';
import { liveReloadRoutes } from './live-reload.ts';

test("a page that waits for the next version isn't reported as hanging", async () => {
  // The test runner sends messages to the process, too.
  vi.spyOn(process, 'on').mockReturnValue(process);
  const server = httpServer(liveReloadRoutes(), { accountOf: async () => undefined });
  await new Promise<void>((ready) => server.listen(0, ready));
  const address = `http://localhost:${(server.address() as AddressInfo).port}/changes`;
  const version = await fetch(address).then((answer) => answer.text());
  const answer = await fetch(`${address}?known=${version}`);
  expect(answer.status).toBe(200);
  void answer.body?.cancel();
  server.close();
  server.closeAllConnections();
}, 20_000);
