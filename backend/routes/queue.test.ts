import pg from 'pg';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { readSettings } from '../../settings.ts';
import { asVisitor, currentVisitor } from '../database/request-context.ts';
import { openCity } from '../server.ts';
import { type CityCopy, copyOfTheCity } from '../testing/founded-city.ts';
import { requestFor } from '../testing/routes.ts';

const guest = { network: '203.0.113.7' };
const player = { network: '203.0.113.8', account: 'anna' };

let copy: CityCopy;
let city: Awaited<ReturnType<typeof openCity>>;

beforeAll(async () => {
  copy = await copyOfTheCity();
  const { page, server } = readSettings(copy.settings);
  city = await openCity(page, server, () => '');
});
afterAll(async () => {
  await city.disconnectPages();
  await city.close();
  await copy.remove();
});

async function visit(route: string) {
  const { path, body, ...options } = requestFor(route);
  const address = new URL(path, 'http://city.test');
  const visit = { ...options, address, headers: {}, body: Buffer.from(body), from: guest.network };
  await asVisitor(guest, async () => city.routes[route]?.(visit)).catch(() => {});
}

test('on every route, guests wait in the queue without delaying players', async () => {
  // The first request also looks up what can be followed.
  await visit('GET /news/v1/stream');
  const reached: boolean[] = [];
  const { connect } = pg.Pool.prototype;
  vi.spyOn(pg.Pool.prototype, 'connect').mockImplementation(function (this: pg.Pool, ...args) {
    reached.push(currentVisitor() === guest);
    return connect.apply(this, args);
  });
  let end = () => {};
  const busy = asVisitor(guest, () => city.store.enqueue(() => new Promise<void>((done) => (end = done))));
  const requests = Object.keys(city.routes).map(visit);
  for (let turn = 0; turn < 10; turn++)
    await asVisitor(player, () => city.store.atomic((call) => call.one`select 1`));
  expect(reached.length, 'only the player').toBeLessThan(20);
  end();
  await Promise.all([busy, ...requests]);
  expect(reached.length, 'everybody').toBeGreaterThan(30);
  expect(reached, 'nobody out of turn').not.toContain(true);
});
