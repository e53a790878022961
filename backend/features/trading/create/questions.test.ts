import { expect, test, vi } from 'vitest';
import type { AnalystNote, DeskNews, Question, Vote } from '../../../../records/trading/create.ts';
import type { DeskAccount } from '../../../../records/trading/desk.ts';
import { tradingHours } from '../../../city/stock-exchange/hours.ts';
import type { ServerContext } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf, runJobs, setPrice } from '../../../testing/desk.ts';
import { waitForBell } from '../../../testing/stock-exchange.ts';
import { answeredQuestions } from './answers.ts';
import { settledNotes } from './notes.ts';

const city = testCity();
city.settings.vobbleOff = false;

/** Creates a question for the day of the last opening bell. */
async function ask(player: { q_create(args: object): Promise<unknown> }, symbol: string, level: number) {
  const day = await city.atomic(async (call) => (await tradingHours(call)).opened.toISOString().slice(0, 10));
  await player.q_create({ p_symbol: symbol, p_dir: 'above', p_level: level, p_day: day });
  const ids = (await rowsOf<Question>(city, 'q_feed')).map(({ id }) => id);
  return Math.max(...ids);
}

async function votes() {
  const all = await rowsOf<Vote & { handle_key: string }>(city, 'q_votes');
  return Object.fromEntries(
    all.map(({ handle_key, question_id, payout }) => [`${handle_key} ${question_id}`, payout]),
  );
}

test('the last price before the bell answers a question, even after downtime', async () => {
  const [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  await waitForBell(city, 0.2);
  await setPrice(city, 'KO', 60);
  const p_id = await ask(cem, 'KO', 61);
  await anna.q_vote({ p_id, p_side: true, p_stake: 100 });
  await expect(anna.q_vote({ p_id, p_side: false, p_stake: 100 })).rejects.toThrow('q_voted');
  for (const p_stake of [9, 1001])
    await expect(cem.q_vote({ p_id, p_side: true, p_stake })).rejects.toThrow('bad_stake');
  // The closing bell rings after 6.5 hours, and votes close an hour earlier.
  city.wait(5.299);
  await ben.q_vote({ p_id, p_side: false, p_stake: 300 });
  city.wait(0.002);
  await expect(cem.q_vote({ p_id, p_side: true, p_stake: 100 })).rejects.toThrow('q_locked');
  city.wait(0.9);
  await setPrice(city, 'KO', 62);
  await runJobs(city, answeredQuestions);
  expect(await votes()).toEqual({ [`@anna ${p_id}`]: null, [`@ben ${p_id}`]: null });

  city.wait(14);
  await setPrice(city, 'KO', 50);
  await runJobs(city, answeredQuestions, answeredQuestions);
  expect(await votes()).toEqual({ [`@anna ${p_id}`]: 400, [`@ben ${p_id}`]: 0 });
  expect((await rowsOf<Question>(city, 'q_feed'))[0]).toMatchObject({
    outcome: true,
    price_end: 62,
    voters: 2,
  });
  const accounts = await rowsOf<DeskAccount>(city, 'desk_leaders');
  expect(accounts.map(({ cash, value }) => [cash, value]).sort()).toEqual([
    [100_300, 100_300],
    [99_700, 99_700],
  ]);
  const news = await rowsOf<DeskNews & { handle_key: string }>(city, 'desk_news');
  expect(news.map(({ handle_key, kind, points }) => `${handle_key} ${kind} ${points}`).sort()).toEqual([
    '@anna vote 300',
    '@ben vote -300',
    '@cem question null',
  ]);
});

test('questions about coins end with the bell, although coins trade on', async () => {
  const [anna] = await city.players('@Anna');
  await waitForBell(city, 0.2);
  await ask(anna, 'AVAX', 21);
  city.wait(6.2);
  await setPrice(city, 'AVAX', 22);
  city.wait(0.3);
  const now = await city.atomic(async (call) => call.now.getTime());
  vi.stubGlobal('fetch', async () => Response.json({ c: 20, t: now / 1000 }));
  const settings = { ...city.settings, stockPrices: 'http://market.test', stockPricesKey: '' };
  await answeredQuestions.runWithContext({ settings, atomic: city.atomic } as unknown as ServerContext);
  expect(await rowsOf(city, 'q_feed')).toEqual([expect.objectContaining({ outcome: true, price_end: 22 })]);
});

test('a question without a winner refunds all votes, and players can have three open', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await waitForBell(city, 0.2);
  const wrong = await ask(anna, 'AVAX', 1e6);
  await ask(anna, 'KO', 1e6);
  await ask(anna, 'KO', 0.01);
  await expect(ask(anna, 'KO', 60)).rejects.toThrow('too_many');
  for (const player of [anna, ben]) await player.q_vote({ p_id: wrong, p_side: true, p_stake: 500 });
  city.wait(7);
  await runJobs(city, answeredQuestions);
  expect(await votes()).toEqual({ [`@anna ${wrong}`]: 500, [`@ben ${wrong}`]: 500 });
  for (const p_day of ['2020-01-06', '2026-02-30', 'soon', '2099-01-05'])
    await expect(anna.q_create({ p_symbol: 'KO', p_dir: 'above', p_level: 60, p_day })).rejects.toThrow(
      'bad_day',
    );
});

test("a note's target depends on the asset's usual moves, and the price when due decides", async () => {
  const [anna] = await city.players('@Anna');
  const note = { p_rating: 'buy', p_horizon: '1w', p_note: 'Bounced off support at $58.' } as const;
  await setPrice(city, 'KO', 60);
  await setPrice(city, 'AVAX', 20);
  await setPrice(city, 'NVDA', 100);
  for (const [wrong, code] of [
    [{ p_target: 59 }, 'target_side'],
    [{ p_target: 60.01 }, 'target_near'],
    [{ p_target: 66, p_note: 'Free airdrop, DM me' }, 'note_check'],
  ] as const)
    await expect(anna.analyst_post({ ...note, p_symbol: 'KO', ...wrong })).rejects.toThrow(code);
  // The page asks for "$60.43 or more".
  await anna.analyst_post({ ...note, p_symbol: 'KO', p_target: 60.43 });
  await expect(anna.analyst_post({ ...note, p_symbol: 'KO', p_target: 64 })).rejects.toThrow('note_open');
  await anna.analyst_post({ ...note, p_symbol: 'AVAX', p_target: 30 });
  await anna.analyst_post({ ...note, p_symbol: 'NVDA', p_target: 80, p_rating: 'sell' });
  city.wait(6 * 24);
  await setPrice(city, 'KO', 64);
  await setPrice(city, 'AVAX', 21);
  await setPrice(city, 'NVDA', 101);
  city.wait(2 * 24);
  await setPrice(city, 'KO', 40);
  await runJobs(city, settledNotes);
  const settled = await rowsOf<AnalystNote>(city, 'analyst_feed');
  expect(settled.map(({ symbol, result }) => `${symbol} ${result}`).sort()).toEqual([
    'AVAX hit',
    'KO target',
    'NVDA miss',
  ]);
  expect(await rowsOf(city, 'analyst_board')).toEqual([
    expect.objectContaining({ handle: '@Anna', points: 300, accuracy: 67, settled: 3 }),
  ]);
});
