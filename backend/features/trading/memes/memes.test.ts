import { expect, test } from 'vitest';
import { type DeskAccount, MAX_WON_A_WEEK } from '../../../../records/trading/desk.ts';
import type { Meme } from '../../../../records/trading/memes.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { makeEligible } from '../../../testing/clans.ts';
import { rowsOf, runJobs } from '../../../testing/desk.ts';
import { memeTraders } from './ai-traders.ts';
import { approvedMemes } from './approved.ts';
import { thrownAwayMemes } from './deleted-memes.ts';
import { voteForMemes } from './neighbours-votes.ts';
import { knownInMemes } from './prices.ts';

const city = testCity();
city.settings.vobbleOff = false;

const PNG =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

function makeMeme(maker: Caller, more = {}) {
  const data = { studio: 'meme', cat: 'meme', w: 512, h: 512, ...more };
  const picture = `data:image/png;base64,${PNG}`;
  return maker.empire_cr_save({ p_kind: 'nft', p_name: 'Up only', p_data: data, p_thumb: picture });
}

async function list(maker: Caller, ticker: string) {
  const { id: work } = await makeMeme(maker);
  return { work, ...(await maker.mx_list({ p_work: work, p_ticker: ticker })) };
}

async function accountOf(key: string) {
  const accounts = await rowsOf<DeskAccount>(city, 'desk_leaders');
  return accounts.find(({ handle_key }) => handle_key === key);
}

test('a meme is listed, and another player sells its shares at a profit', async () => {
  const [anna, ben, cleo, dora] = await city.players('@Anna', '@Ben', '@Cleo', '@Dora');
  const { id } = await list(anna, ' $hodl ');
  const buy = { p_meme: id, p_action: 'buy' } as const;
  expect(await ben.mx_trade({ ...buy, p_amount: 2000 })).toMatchObject({
    ticker: 'HODL',
    qty: 200,
    price: 10,
  });
  await expect(ben.mx_trade({ ...buy, p_amount: 8001 })).rejects.toThrow('meme_cap');
  await expect(dora.mx_trade({ ...buy, p_amount: 0.001 })).rejects.toThrow('bad_order');
  await expect(anna.mx_trade({ ...buy, p_amount: 100 })).rejects.toThrow('own_meme');
  await expect(cleo.mx_trade({ ...buy, p_action: 'sell' })).rejects.toThrow('no_position');

  await makeEligible(city, cleo);
  expect(await cleo.mx_vote({ p_meme: id })).toEqual({ counts: true });
  expect(await cleo.mx_vote({ p_meme: id })).toEqual({ counts: true });
  await expect(anna.mx_vote({ p_meme: id })).rejects.toThrow('own_vote');
  // New players count later.
  expect(await dora.mx_vote({ p_meme: id })).toEqual({ counts: false });
  await makeEligible(city, dora);
  await runJobs(city, knownInMemes);
  const half = await ben.mx_trade({ ...buy, p_action: 'sell', p_qty: 100 });
  expect(half).toMatchObject({ price: expect.closeTo(10.6), pnl: expect.closeTo(28.2) });
  // Without new votes, the price falls again.
  city.wait(24 * 7);
  const rest = await ben.mx_trade({ ...buy, p_action: 'sell' });
  expect(rest).toMatchObject({ qty: 100, price: expect.closeTo(10.3), pnl: expect.closeTo(-0.9) });
  expect(await accountOf('@ben')).toMatchObject({
    cash: expect.closeTo(100_027.3),
    value: expect.closeTo(100_027.3),
    week_pct: 0,
    total_pct: 0,
  });
});

test.each([
  ['buying, then voting', ['buy', 'vote', 'sell']],
  ['voting, then buying', ['vote', 'buy', 'sell']],
  ['a friend deletes the meme afterwards', ['buy', 'vote', 'throw away']],
])("players can't profit from their own vote: %s", async (_, steps) => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const { id, work } = await list(anna, 'SURE');
  await makeEligible(city, ben);
  const order = { p_meme: id, p_amount: 10_000 };
  for (const step of steps) {
    if (step === 'buy' || step === 'sell') await ben.mx_trade({ ...order, p_action: step });
    if (step === 'vote') expect(await ben.mx_vote({ p_meme: id })).toEqual({ counts: true });
    if (step === 'throw away') await anna.empire_cr_delete({ p_id: work });
  }
  await runJobs(city, thrownAwayMemes);
  expect(await rowsOf(city, 'mx_holdings')).toEqual([]);
  expect((await accountOf('@ben'))?.cash).toBeLessThanOrEqual(100_000);
});

test("profits from friends' votes are limited per week, as the portfolio shows", async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const { id } = await list(anna, 'WAVE');
  await ben.mx_trade({ p_meme: id, p_action: 'buy', p_amount: 10_000 });
  await city.atomic((call) => call.all`update meme_steps set price = 30 where meme = ${id}`);
  expect(await rowsOf(city, 'mx_holdings')).toMatchObject([{ value: 10_000 + MAX_WON_A_WEEK }]);
  expect(await ben.mx_trade({ p_meme: id, p_action: 'sell' })).toMatchObject({ pnl: MAX_WON_A_WEEK });
});

test("votes of guests don't change prices", async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const { id } = await list(anna, 'PUMP');
  await ben.mx_trade({ p_meme: id, p_action: 'buy', p_amount: 10_000 });
  for (let guest = 0; guest < 10; guest++) {
    const identity = { p_handle: `@Guest${guest}`, p_device: `phone ${guest}` };
    await city.guest.mx_vote({ ...identity, p_meme: id });
    await city.guest.mx_trade({ ...identity, p_meme: id, p_action: 'buy', p_amount: 10_000 });
  }
  await runJobs(city, knownInMemes);
  city.wait(24 * 7);
  const sold = await ben.mx_trade({ p_meme: id, p_action: 'sell' });
  expect(sold).toMatchObject({ price: 10, pnl: expect.closeTo(-300) });
  const market = await rowsOf<Meme>(city, 'mx_market');
  expect(market.find(({ ticker }) => ticker === 'PUMP')).toMatchObject({ holders: 10, known_holders: 0 });
});

test('deleting a meme refunds its shareholders', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const { id, work } = await list(anna, 'OOPS');
  await ben.mx_trade({ p_meme: id, p_action: 'buy', p_amount: 4000 });
  expect((await anna.empire_cr_mine()).drafts).toMatchObject([{ entered: false, listed: true }]);
  await anna.empire_cr_delete({ p_id: work });
  await runJobs(city, thrownAwayMemes, thrownAwayMemes);
  expect(await accountOf('@ben')).toMatchObject({ cash: 100_000, value: 100_000 });
  expect(await rowsOf(city, 'mx_holdings')).toEqual([]);
  const news = { handle_key: '@ben', kind: 'meme', about: 'OOPS', points: 4000 };
  expect(await rowsOf(city, 'desk_news')).toEqual([expect.objectContaining(news)]);
  await expect(ben.mx_trade({ p_meme: id, p_action: 'buy', p_amount: 100 })).rejects.toThrow('meme_gone');

  // If it is saved again, it can be listed under the same id.
  await anna.empire_cr_save({
    p_id: work,
    p_kind: 'nft',
    p_name: 'Up only',
    p_data: { studio: 'meme', cat: 'meme', w: 512, h: 512 },
    p_thumb: `data:image/png;base64,${PNG}`,
  });
  expect(await anna.mx_list({ p_work: work, p_ticker: 'OOPS' })).toEqual({ id });
});

test('players can only list their own memes, once, with a free ticker', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const { work } = await list(anna, 'FIRST');
  const { id: photo } = await makeMeme(anna, { studio: 'photo', cat: 'photo' });
  const { id: next } = await makeMeme(anna);
  for (const [caller, p_work, p_ticker, refusal] of [
    [anna, work, 'AGAIN', 'meme_listed'],
    [ben, next, 'MINE', 'cr_gone'],
    [anna, photo, 'PHOTO', 'cr_gone'],
    [anna, next, 'first', 'ticker_taken'],
    [anna, next, 'NVDA', 'ticker_taken'],
    [anna, next, '1UP', 'bad_ticker'],
    [anna, next, 'NO WAY', 'bad_ticker'],
  ] as const)
    await expect(caller.mx_list({ p_work, p_ticker })).rejects.toThrow(refusal);
});

test("AI players' votes move prices both ways, as much as other votes", async () => {
  const market = () => rowsOf<Meme>(city, 'mx_market');
  await city.atomic(voteForMemes);
  expect((await market()).every(({ price, likes }) => price === 10 && Number(likes) > 3)).toBe(true);
  for (let round = 0; round < 200; round++) {
    city.wait(0.5);
    await city.atomic(voteForMemes);
  }
  const steps = await city.atomic(
    (call) => call.all<{ part: number }>`select base / lag(base) over (partition by meme order by at) as part
      from meme_steps order by meme, at`,
  );
  const parts = steps.flatMap(({ part }) => (part ? [part.toFixed(2)] : []));
  expect(new Set(parts)).toEqual(new Set(['0.97', '1.03']));
  const prices = (await market()).map(({ price }) => price);
  expect(Math.max(...prices) / Math.min(...prices)).toBeGreaterThan(1.05);
});

test('the market opens with memes that AI traders hold', async () => {
  await runJobs(city, memeTraders);
  const market = await rowsOf<Meme>(city, 'mx_market');
  expect(market).toHaveLength(8);
  expect(market.some(({ holders }) => Number(holders) > 0)).toBe(true);
  await runJobs(city, memeTraders);
  const bots = await city.atomic((call) => call.all`select id from players where is_bot`);
  expect(await rowsOf(city, 'mx_feed')).toHaveLength(bots.length + 1);
});

test("votes of three eligible players bring a meme's maker experience", async () => {
  const [maker, ...voters] = await city.players('@Maker', '@One', '@Two', '@Three');
  const { id } = await list(maker, 'LOVED');
  // Votes of AI players don't count here.
  await city.atomic(voteForMemes);
  const xp = async () => {
    await runJobs(city, approvedMemes);
    const row = await city.atomic(
      (call) => call.one<{ xp: number }>`select xp from players where id = ${maker.id}`,
    );
    return row?.xp;
  };
  await makeEligible(city, ...voters);
  const before = await xp();
  for (const voter of voters.slice(1)) await voter.mx_vote({ p_meme: id });
  expect(await xp()).toBe(before);
  await voters[0]?.mx_vote({ p_meme: id });
  expect(await xp()).toBe((before ?? 0) + 50);
  expect(await xp()).toBe((before ?? 0) + 50);
});
