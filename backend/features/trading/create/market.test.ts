import { expect, test } from 'vitest';
import {
  type AnalystNote,
  type Bag,
  type Company,
  type DeskNews,
  type Etf,
  sharesFor,
} from '../../../../records/trading/create.ts';
import type { DeskAccount, DeskPoint } from '../../../../records/trading/desk.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { makeEligible } from '../../../testing/clans.ts';
import { rowsOf, runJobs, setPrice } from '../../../testing/desk.ts';
import { waitForBell } from '../../../testing/stock-exchange.ts';
import { deskValues } from '../desk/week.ts';
import { createTraders } from './ai-traders.ts';
import { basketPriceNow } from './market.ts';
import { reportedByNow } from './reports.ts';

const city = testCity();
city.settings.vobbleOff = false;

const HORNS = {
  p_ticker: '$horns',
  p_name: 'Horns & Co',
  p_pitch: 'We polish horns. Every horn shines.',
  p_emoji: '🐂',
  p_color: '#e84142',
} as const;
const MIX = {
  p_ticker: 'MIX',
  p_name: 'A mix',
  p_parts: [
    { symbol: 'AVAX', weight: 30 },
    { symbol: 'KORL', weight: 10 },
  ],
};

async function listed<Row extends { ticker: string }>(view: string, ticker: string) {
  return (await rowsOf<Row>(city, view)).find((row) => row.ticker === ticker);
}

test('buying and selling all shares of a company creates no points', async () => {
  const [founder, ...players] = await city.players('@Founder', '@Ada', '@Bea', '@Cem', '@Dan', '@Eva');
  const p_id = await founder.ipo_create(HORNS);
  const share = { p_kind: 'ipo', p_id } as const;
  await expect(founder.cx_trade({ ...share, p_action: 'buy', p_amount: 100 })).rejects.toThrow('own_ipo');
  await expect(founder.ipo_create({ ...HORNS, p_ticker: 'HOOF' })).rejects.toThrow('too_many');

  for (const [index, player] of players.entries()) {
    const { qty } = await player.cx_trade({ ...share, p_action: 'buy', p_amount: 1000 });
    expect(qty).toBeCloseTo(sharesFor(Math.sqrt(1 + 2 * index), 1000));
  }
  const company = await listed<Company>('ipo_market', 'HORNS');
  // The integral of 1 + shares / 1,000 is 5,000 points.
  expect(company).toMatchObject({ ticker: 'HORNS', price: expect.closeTo(Math.sqrt(11)), holders: 5 });
  const [first, ...others] = players;
  const bag = (await rowsOf<Bag & { handle_key: string }>(city, 'cx_holdings')).find(
    ({ handle_key }) => handle_key === '@ada',
  );
  const quarter = await first?.cx_trade({ ...share, p_action: 'sell', p_qty: (bag?.qty ?? 0) / 4 });
  const rest = await first?.cx_trade({ ...share, p_action: 'sell' });
  const won = (quarter?.pnl ?? 0) + (rest?.pnl ?? 0);
  expect(won).toBeGreaterThan(1000);
  expect(won).toBeCloseTo((bag?.value ?? 0) - 1000);
  for (const player of others) await player.cx_trade({ ...share, p_action: 'sell' });
  await expect(first?.cx_trade({ ...share, p_action: 'sell' })).rejects.toThrow('no_position');

  await runJobs(city, deskValues);
  const accounts = await rowsOf<DeskAccount>(city, 'desk_leaders');
  const all = accounts.reduce((sum, { cash }) => sum + cash, 0);
  expect(all).toBeLessThan(500_000);
  expect(all).toBeGreaterThan(499_850);
  for (const { cash, value, week_pct, total_pct } of accounts)
    expect([value, week_pct, total_pct]).toEqual([expect.closeTo(cash), 0, 0]);
  expect(await listed<Company>('ipo_market', 'HORNS')).toMatchObject({
    price: expect.closeTo(1),
    mcap: expect.closeTo(0),
  });
});

test("a basket's price follows its parts", async () => {
  const [maker, anna] = await city.players('@Maker', '@Anna');
  // They may have moved far since the city was founded.
  for (const symbol of ['AVAX', 'KORL']) await setPrice(city, symbol, 20);
  const p_id = await maker.etf_create(MIX);
  const unit = { p_kind: 'etf', p_id } as const;
  const { price } = await anna.cx_trade({ ...unit, p_action: 'buy', p_amount: 40_000 });
  expect(Math.abs(price - 100)).toBeLessThan(5);
  await setPrice(city, 'AVAX', 28);
  const etf = await listed<Etf>('etf_market', 'MIX');
  expect(etf?.parts).toEqual([
    { symbol: 'AVAX', weight: 0.75 },
    { symbol: 'KORL', weight: 0.25 },
  ]);
  expect(Math.abs((etf?.return_pct ?? 0) - 30)).toBeLessThan(5);
  const sold = await anna.cx_trade({ ...unit, p_action: 'sell' });
  expect(Math.abs((sold.pnl_pct ?? 0) - 30)).toBeLessThan(5);
  expect((await rowsOf<DeskPoint>(city, 'desk_leaders'))[0]?.value).toBeCloseTo(100_000 + (sold.pnl ?? 0));
});

test('with real prices, a basket is traded while all of its parts are', async () => {
  const [maker] = await city.players('@Maker');
  await setPrice(city, 'AVAX', 20);
  await setPrice(city, 'KO', 50);
  const halves = ['AVAX', 'KO'].map((symbol) => ({ symbol, weight: 50 }));
  const etf = await maker.etf_create({ ...MIX, p_parts: halves });
  const marketPrices = new Map([
    ['AVAX', { price: 40 }],
    ['KO', { price: 60 }],
  ]);
  await waitForBell(city, 1);
  expect(await city.atomic((call) => basketPriceNow(call, etf, marketPrices))).toBeCloseTo(160);
  const half = new Map([...marketPrices].slice(1));
  await expect(city.atomic((call) => basketPriceNow(call, etf, half))).rejects.toThrow('price_stale');
  await waitForBell(city, 8);
  await expect(city.atomic((call) => basketPriceNow(call, etf, marketPrices))).rejects.toThrow(
    'market_closed',
  );
});

test('a listing needs a free ticker, a name and valid parts', async () => {
  const [anna] = await city.players('@Anna');
  const part = { symbol: 'AVAX', weight: 50 };
  for (const [wrong, code] of [
    [{ ...MIX, p_ticker: 'AB' }, 'bad_ticker'],
    [{ ...MIX, p_ticker: '1ABC' }, 'bad_ticker'],
    [{ ...MIX, p_ticker: 'tsla' }, 'ticker_taken'],
    [{ ...MIX, p_name: ' a ' }, 'bad_name'],
    [{ ...MIX, p_name: 'Airdrop fund' }, 'note_check'],
    [{ ...MIX, p_parts: [part] }, 'bad_parts'],
    [{ ...MIX, p_parts: [part, part] }, 'bad_parts'],
    [{ ...MIX, p_parts: [part, { symbol: 'KO', weight: -1 }] }, 'bad_parts'],
    // Their sum is infinite.
    [{ ...MIX, p_parts: ['AVAX', 'KO'].map((symbol) => ({ symbol, weight: 1e308 })) }, 'bad_parts'],
    [{ ...MIX, p_parts: [part, { symbol: 'BTC', weight: 1 }] }, 'bad_symbol'],
  ] satisfies [typeof MIX, string][])
    await expect(anna.etf_create(wrong)).rejects.toThrow(code);
  await expect(anna.ipo_create({ ...HORNS, p_pitch: 'Horns' })).rejects.toThrow('bad_pitch');
  for (const p_ticker of ['MIX', 'MIX2', 'MIX3']) await anna.etf_create({ ...MIX, p_ticker });
  await expect(anna.etf_create({ ...MIX, p_ticker: 'MIX4' })).rejects.toThrow('too_many');
  const guest = { p_handle: '@Gast', p_device: 'phone' };
  await expect(city.guest.etf_create({ ...guest, ...MIX })).rejects.toThrow('ticker_taken');
});

test.each([
  ['as soon as the third one reports it', (reporter: Caller, p_id: number) => reporter.ipo_report({ p_id })],
  ['once the third one counts', () => runJobs(city, reportedByNow)],
])('reports of three people hide a company %s, and refund its owners', async (_, act) => {
  const [founder, anna, ben, cem, spare] = await city.players('@Founder', '@Anna', '@Ben', '@Cem', '@Spare');
  const p_id = await founder.ipo_create(HORNS);
  await anna.cx_trade({ p_kind: 'ipo', p_id, p_action: 'buy', p_amount: 3000 });
  await makeEligible(city, anna, ben);
  await expect(city.guest.ipo_report({ p_id })).rejects.toThrow('not_signed_in');
  for (const reporter of [anna, ben, ben])
    expect(await reporter.ipo_report({ p_id })).toEqual({ counts: true });
  for (const newcomer of [spare, cem]) expect(await newcomer.ipo_report({ p_id })).toEqual({ counts: false });
  await runJobs(city, reportedByNow);
  expect(await listed('ipo_market', 'HORNS')).toBeDefined();
  await makeEligible(city, cem);
  await act(cem, p_id);
  expect(await listed('ipo_market', 'HORNS')).toBeUndefined();
  expect(await rowsOf(city, 'cx_holdings')).toEqual([]);
  expect((await rowsOf<DeskAccount>(city, 'desk_leaders'))[0]?.cash).toBeCloseTo(100_000);
  const news = await rowsOf<DeskNews & { handle_key: string }>(city, 'desk_news');
  expect(news.map(({ handle_key, points }) => [handle_key, points === null])).toEqual([
    ['@anna', false],
    ['@founder', true],
  ]);
});

test('no pane is empty in a new city', async () => {
  // Prices hardly move at the weekend.
  await waitForBell(city, 1);
  await runJobs(city, createTraders);
  const views = ['etf_market', 'ipo_market', 'fund_board', 'analyst_feed', 'q_feed', 'cx_holdings'];
  const rows = await Promise.all(views.map((view) => rowsOf(city, view)));
  const lengths = rows.map(({ length }) => length);
  expect(lengths.slice(0, 3)).toEqual([5, 4, 3]);
  expect(Math.min(...lengths)).toBeGreaterThanOrEqual(3);
  const words = (await rowsOf<AnalystNote>(city, 'analyst_feed')).map(({ note }) => note.replace(/\d+/, '#'));
  expect(words).not.toContain('');
  expect(words.filter((note, index) => note === words[index + 1])).toEqual([]);
  await runJobs(city, createTraders);
  const later = await Promise.all(views.slice(0, 5).map((view) => rowsOf(city, view)));
  expect(later.map(({ length }) => length)).toEqual(lengths.slice(0, 5));
});
