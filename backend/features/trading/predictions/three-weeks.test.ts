import { expect, test } from 'vitest';
import { HOUR } from '../../../../records/time.ts';
import type {
  PredictionRound,
  RoundStock,
  ScoredPrediction,
} from '../../../../records/trading/predictions.ts';
import { countForRace } from '../../../city/contests/race.ts';
import { testCity } from '../../../testing/city.ts';
import { makeEligible, type Trader, traders } from '../../../testing/clans.ts';
import { rowsOf, runJobs, setPrice } from '../../../testing/desk.ts';
import { waitForBell } from '../../../testing/stock-exchange.ts';
import { waitForFriday, waitForMonday } from '../../../testing/week.ts';
import { closeRounds } from '../../contests/closing-bell.ts';
import { predictionRounds } from './rounds.ts';
import { predictionScores } from './scoring.ts';

const city = testCity();
city.settings.vobbleOff = false;

const prediction = {
  direction: 'long',
  leverage: 1,
  target: 100,
  high_target: null,
  low_target: null,
  top_pick: false,
} as const;

/** Runs the background jobs of the race and the predictions. */
async function run() {
  await closeRounds(city);
  await runJobs(city, predictionRounds, predictionScores);
  await closeRounds(city);
}

async function newestRound() {
  const rounds = await rowsOf<PredictionRound>(city, 'vobble_rounds');
  return rounds.toSorted((one, other) => other.id - one.id)[0] as PredictionRound;
}

function time() {
  return city.atomic(async (call) => call.now.getTime());
}

async function waitUntil(moment: number) {
  city.wait((moment - (await time())) / HOUR);
}

async function setPrices(symbols: string[], price: (index: number) => number) {
  for (const [index, symbol] of symbols.entries()) await setPrice(city, symbol, price(index));
}

/** Makes all players equally active, so that only the predictions decide. */
async function playAll(players: Trader[]) {
  for (const { id } of players) await city.atomic((call) => countForRace(call, id, { isHere: true }));
}

async function pointsIn(round: number) {
  const scored = await rowsOf<ScoredPrediction & { round_id: number; handle_key: string }>(
    city,
    'vobble_predictions',
  );
  const own = scored.filter(
    ({ round_id, handle_key }) => round_id === round && /^@(anna|ben|cem|dot|eve)$/.test(handle_key),
  );
  return Object.fromEntries(own.map(({ handle_key, symbol, points }) => [`${handle_key} ${symbol}`, points]));
}

function placesIn(week: string) {
  return city.atomic(async (call) => {
    const rows = await call.all<{ handle: string; trading: number }>`select handle, trading from race
      join players on players.id = player where week = ${week} and place is not null order by place`;
    return rows.map(({ handle, trading }) => `${handle} ${trading}`);
  });
}

test('three weeks of points match the expected results, despite downtime', async () => {
  const people = await traders(city, '@anna', '@ben', '@cem', '@dot', '@eve');
  const [anna, ben, cem, dot, eve] = people as [Trader, Trader, Trader, Trader, Trader];
  await makeEligible(city, ...people);
  await waitForFriday(city, 0.1);
  await run();

  for (const sleeps of ['never', 'on Friday', 'on Monday']) {
    const { id, week_start, lock_at } = await newestRound();
    const bell = Number(new Date(lock_at ?? ''));
    const stocks = (await rowsOf<RoundStock & { round_id: number }>(city, 'vobble_stocks')).filter(
      ({ round_id }) => round_id === id,
    );
    const symbols = stocks.map(({ symbol }) => symbol).sort();
    const [best, worst, flat] = symbols as [string, string, string];
    const pick = (player: Trader, symbol: string, more: object = {}) =>
      player.insert_vobble_predictions({ round_id: id, symbol, ...prediction, ...more });

    const all = { leverage: 2, target: 108, high_target: 110, low_target: 95, top_pick: true };
    await pick(anna, best, all);
    await pick(ben, best, { direction: 'short', leverage: 3, target: 102.6 });
    await pick(dot, worst, { direction: 'short', target: 96.48 });
    await pick(eve, flat, { leverage: 3, target: 50 });
    const early = Date.parse(`${week_start}T13:00Z`);
    await waitUntil(early + 0.8 * (bell - early));
    await pick(cem, best, { target: 105.3 });
    await waitUntil(bell + 1000);
    await expect(pick(cem, worst)).rejects.toThrow('picks_closed');

    if (sleeps === 'on Monday') city.wait(3);
    else await run();
    // Dot has only played at the weekend.
    await playAll([anna, ben, cem, eve]);
    await setPrices(symbols, () => 100);
    city.wait(24);
    await setPrice(city, best, 110);
    await setPrice(city, best, 95);
    await waitUntil(bell + 4 * 24 * HOUR + 6.4 * HOUR);
    await setPrices(symbols, (index) => [108, 96][index] ?? 100);
    if (sleeps === 'on Friday') await waitForFriday(city, 14);
    else {
      await waitUntil(bell + 4 * 24 * HOUR + 7 * HOUR);
      await run();
      await waitForFriday(city, 0.1);
    }
    await run();

    expect(await pointsIn(id)).toEqual({
      [`@anna ${best}`]: 200 + 200 + 100 + 100 + 150,
      [`@ben ${best}`]: -300,
      [`@cem ${best}`]: 0.4 * (100 + 100), // late, and half as near to the price
      [`@dot ${worst}`]: 100 + 180,
      [`@eve ${flat}`]: 0,
    });
    expect(await placesIn(week_start)).toEqual(['@anna 38', '@cem 4', '@ben 0', '@eve 0', '@dot 14']);
  }
  const boards = await rowsOf<{ handle: string; picks: number; correct: number; wins: number }>(
    city,
    'vobble_alltime_board',
  );
  expect(boards.find(({ handle }) => handle === '@anna')).toMatchObject({ picks: 3, correct: 3, wins: 3 });
  const badges = await rowsOf<{ handle_key: string; code: string }>(city, 'korl_badges');
  const snipers = badges.filter(({ code }) => code === 'sniper').map(({ handle_key }) => handle_key);
  expect(snipers).toEqual(expect.arrayContaining(['@anna', '@dot']));
  expect(snipers).not.toContain('@ben');
});

test('a stock is predicted once on all devices, and hidden from others until the week ends', async () => {
  const [anna] = await city.players('@Anna');
  await waitForFriday(city, 0.1);
  await run();
  const { id: round_id } = await newestRound();
  const stocks = (await rowsOf<{ round_id: number; symbol: string }>(city, 'vobble_stocks')).filter(
    (stock) => stock.round_id === round_id,
  );
  const [{ symbol = '' } = {}, other] = stocks;
  const pick = { round_id, symbol, ...prediction, target: 123.45, top_pick: true };
  const crowd = () => rowsOf<{ symbol: string; longs: number; avg_target: number }>(city, 'vobble_sentiment');
  const before = await crowd();
  expect(before.length).toBeGreaterThan(0);
  await anna.insert_vobble_predictions(pick);
  await expect(anna.insert_vobble_predictions({ ...pick, direction: 'short' })).rejects.toThrow(
    'duplicate_pick',
  );
  const another = { ...pick, symbol: other?.symbol ?? '' };
  for (const [wrong, code] of [
    [another, 'top_pick_used'],
    [{ ...another, symbol: 'AVAX' }, 'bad_symbol'],
    [{ ...another, leverage: 4 }, 'bad_leverage'],
    [{ ...another, target: 0 }, 'bad_target'],
    [{ ...another, high_target: 100, low_target: 120 }, 'bad_range'],
  ] as const)
    await expect(anna.insert_vobble_predictions(wrong)).rejects.toThrow(code);

  const guest = { handle: '@Gast', device: 'phone' };
  await city.guest.insert_vobble_predictions({ ...pick, ...guest });
  const query = { p_round: round_id, p_handle: '@gast' };
  expect(await city.guest.my_predictions({ ...query, p_device: 'phone' })).toMatchObject([
    { symbol, target: 123.45 },
  ]);
  expect(await anna.my_predictions(query)).toHaveLength(1);
  for (const p_device of ['laptop', null])
    expect(await city.guest.my_predictions({ ...query, p_device })).toEqual([]);
  expect(await city.guest.my_predictions({ ...query, p_handle: '@Anna' })).toEqual([]);

  await runJobs(city, predictionRounds);
  expect(await crowd()).toEqual(before);
  expect(await rowsOf(city, 'vobble_predictions')).toEqual([]);
  await waitForBell(city, 0.01);
  await runJobs(city, predictionRounds);
  expect(await crowd()).not.toEqual(before);
  expect(await rowsOf(city, 'vobble_predictions')).toEqual([]);
});

test("a city founded midweek shows AI traders' predictions, and accepts none", async () => {
  const [anna] = await city.players('@Anna');
  await waitForMonday(city, 2 * 24);
  await run();
  const { id, lock_at } = await newestRound();
  expect(Number(new Date(lock_at ?? ''))).toBeLessThan(await time());
  const stocks = (await rowsOf<RoundStock & { round_id: number }>(city, 'vobble_stocks')).filter(
    ({ round_id }) => round_id === id,
  );
  expect(stocks).toHaveLength(8);
  for (const { open_price, week_high, week_low } of stocks) {
    expect(week_low).toBeLessThanOrEqual(open_price ?? 0);
    expect(week_high).toBeGreaterThanOrEqual(open_price ?? 0);
  }
  expect((await rowsOf(city, 'vobble_sentiment')).length).toBeGreaterThan(4);
  const late = { round_id: id, symbol: stocks[0]?.symbol ?? '', ...prediction };
  await expect(anna.insert_vobble_predictions(late)).rejects.toThrow('picks_closed');
});
