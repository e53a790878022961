import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Call } from '../define.ts';
import { openStore, type Store } from '../store.ts';
import { type CityCopy, copyOfTheCity } from '../testing/founded-city.ts';
import type { Database } from './database.ts';

type Question = (call: Call) => Promise<unknown>;

let city: CityCopy;
let database: Database;
let store: Store;
/** How many queries the cache has answered. */
let spared = 0;

beforeAll(async () => {
  city = await copyOfTheCity();
  database = await city.open(1);
  const verifyHit = async () => {
    spared++;
  };
  store = openStore(database, { verifyHit });
});
afterAll(async () => {
  await database.close();
  await city.remove();
});

/** Whether a query reaches the database again after a change. */
async function asksAgain(question: Question, change: Question) {
  await store.reading(question);
  await store.atomic(change);
  const before = spared;
  await store.reading(question);
  return spared === before;
}

const board: Question = (call) => call.all`select value from empires where handle = 'nobody'`;
const numbers: Question = (call) => call.all`select building from plots where x = 3`;
const names: Question = (call) => call.all`select handle from players order by handle`;
const clans: Question = (call) => call.all`select handle, clan from players where clan is not null`;
const price: Question = (call) => call.all`select price_at('KORL', '2026-01-01')`;
const key: Question = (call) => call.all`select id from players where handle_key = '@nobody'`;
const shares: Question = (call) => call.all`select count from company_sums`;
const highs: Question = (call) => call.all`select week_high from prediction_stocks`;
const traffic: Question = (call) => call.all`select handle from page.empire_traffic`;

test.skipIf(process.env.DATABASE_SERVER).each<[string, string, Question, Question]>([
  ['again', 'rows behind its view changed', board, (call) => call.all`delete from vehicles where x = 3`],
  ['again', 'a trigger may set its column', numbers, (call) => call.all`update plots set item = item`],
  ['again', 'what went may take rows along', clans, (call) => call.all`delete from clans where id = 0`],
  ['again', 'there are other prices', price, (call) => call.all`delete from asset_prices where symbol = 'X'`],
  ['again', 'its column follows from another', key, (call) => call.all`update players set handle = handle`],
  ['again', 'a trigger counts', shares, (call) => call.all`update company_shares set count = count`],
  ['again', 'a trigger keeps the highest', highs, (call) => call.all`update asset_prices set price = price`],
  ['again', 'its view moves with time', traffic, async () => {}],
  ['once', 'another column changed', names, (call) => call.all`update players set balance = balance`],
  ['once', 'another table changed', names, (call) => call.all`delete from news`],
])('queries the database %s when %s', async (times, _, question, change) => {
  expect(await asksAgain(question, change)).toBe(times === 'again');
});
