import http from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';

const game = openGame();

/** A proxy for the event stream. `cut` closes all streams and blocks new ones until `mend`. */
async function openNetwork() {
  const streams = new Set<http.ServerResponse>();
  let isCut = false;
  const network = http.createServer((request, response) => {
    const isEndless = request.url?.includes('/news/');
    if (isEndless && isCut) return response.destroy();
    if (isEndless) streams.add(response);
    const { method, headers } = request;
    const onward = http.request(request.url ?? '', { method, headers }, (answer) => {
      response.writeHead(answer.statusCode ?? 502, answer.headers);
      answer.pipe(response);
    });
    response.on('close', () => {
      streams.delete(response);
      onward.destroy();
    });
    onward.on('error', () => response.destroy());
    request.pipe(onward);
  });
  await new Promise<void>((ready) => network.listen(0, ready));
  // Pages load files until they are closed.
  onTestFinished(() => void network.close());
  const { port } = network.address() as AddressInfo;
  return {
    /** Options for a browser context that sends everything through the proxy. */
    proxy: { server: `http://localhost:${port}`, bypass: '<-loopback>' },
    streams,
    cut() {
      isCut = true;
      for (const stream of streams) stream.destroy();
    },
    mend() {
      isCut = false;
    },
  };
}

/** Slows down all polling, so that updates can only come from the event stream. */
function stopClocks() {
  const { setInterval } = window;
  const run = (work: () => void, pause: number) => setInterval(work, pause < 10_000 ? pause : 3_600_000);
  window.setInterval = run as typeof window.setInterval;
}

test('a purchase appears on five open pages, one of them with a broken event stream', async () => {
  const network = await openNetwork();
  // Small windows, as five maps are drawn at once.
  const viewport = { width: 400, height: 300 };
  const visit = (options = {}) => game.visit('/', { before: stopClocks, viewport, ...options });
  const pages = await Promise.all([visit(), visit(), visit(), visit(), visit({ proxy: network.proxy })]);
  for (const page of pages) await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await expect.poll(() => network.streams.size).toBe(1);
  network.cut();

  const { access_token } = await game.join('@anna');
  const { x, y } = await openFirstShop(game, access_token);
  const showsShop = (page: (typeof pages)[number]) =>
    page.waitForFunction((plot) => __zezoApi?.zezo().map[plot]?.handle === '@anna', `${x},${y}`);
  await Promise.all(pages.slice(0, 4).map(showsShop));
  network.mend();
  await Promise.all(pages.map(showsShop));
});
