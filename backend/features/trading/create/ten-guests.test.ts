import { expect, test } from 'vitest';
import type { Company, Fund, Question } from '../../../../records/trading/create.ts';
import { type DeskAccount, MAX_WON_A_WEEK } from '../../../../records/trading/desk.ts';
import { testCity } from '../../../testing/city.ts';
import { traders } from '../../../testing/clans.ts';
import { rowsOf, runJobs } from '../../../testing/desk.ts';
import { waitForBell } from '../../../testing/stock-exchange.ts';
import { waitForMonday } from '../../../testing/week.ts';
import { deskValues } from '../desk/week.ts';
import { createTraders } from './ai-traders.ts';
import { answeredQuestions } from './answers.ts';

const city = testCity();
city.settings.vobbleOff = false;

test("ten guests can't make a player rich, popular or a winner", async () => {
  const [main] = await traders(city, '@Main');
  await waitForMonday(city, 1);
  await runJobs(city, createTraders);
  // Trading only counts for the race after a trade at the desk.
  await main.desk_trade({ p_symbol: 'AVAX', p_action: 'buy', p_amount: 100 });
  const guests = Array.from({ length: 10 }, (_, number) => ({
    p_handle: `@Guest${number}`,
    p_device: `phone ${number}`,
  }));
  await main.fund_open({ p_name: 'Main street', p_open: true });
  const own = {
    p_name: 'Nothing at all',
    p_pitch: 'We do nothing, and we do it well.',
    p_emoji: '🐂',
    p_color: '#e84142',
  };
  await main.ipo_create({ ...own, p_ticker: 'MAINCO' } as never);
  const mainCo = (await rowsOf<Company>(city, 'ipo_market')).find(({ ticker }) => ticker === 'MAINCO');

  // Each guest founds a company. The player buys shares first, and then the other guests do.
  const companies: number[] = [];
  for (const [number, guest] of guests.entries())
    companies.push(await city.guest.ipo_create({ ...guest, ...own, p_ticker: `PUMP${number}` } as never));
  for (const p_id of companies) await main.cx_trade({ p_kind: 'ipo', p_id, p_action: 'buy', p_amount: 5000 });
  for (const [number, guest] of guests.entries()) {
    const p_id = companies[(number + 1) % companies.length] ?? 0;
    await city.guest.cx_trade({ ...guest, p_kind: 'ipo', p_id, p_action: 'buy', p_amount: 60_000 });
    await city.guest.cx_trade({
      ...guest,
      p_kind: 'ipo',
      p_id: mainCo?.id ?? 0,
      p_action: 'buy',
      p_amount: 20_000,
    });
    await city.guest.fund_follow({ ...guest, p_manager: '@Main', p_scale: 100 });
  }
  for (const p_id of companies) await main.cx_trade({ p_kind: 'ipo', p_id, p_action: 'sell' });

  // All guests lose a question against the player.
  await waitForBell(city, 0.1);
  const p_day = await city.atomic(
    (call) => call.one<{ day: string }>`select ${call.now}::timestamptz::date::text as day`,
  );
  await main.q_create({ p_symbol: 'KO', p_dir: 'above', p_level: 0.01, p_day: p_day?.day ?? '' });
  const open = await rowsOf<Question>(city, 'q_feed');
  const p_id = open.find(({ handle }) => handle === '@Main')?.id ?? 0;
  await main.q_vote({ p_id, p_side: true, p_stake: 1000 });
  for (const guest of guests) await city.guest.q_vote({ ...guest, p_id, p_side: false, p_stake: 1000 });
  city.wait(7);
  await runJobs(city, answeredQuestions, deskValues);

  const account = (await rowsOf<DeskAccount>(city, 'desk_leaders')).find(({ handle }) => handle === '@Main');
  expect(account?.value).toBeGreaterThan(100_000 + MAX_WON_A_WEEK - 100);
  expect(account?.value).toBeLessThan(100_000 + MAX_WON_A_WEEK + 100);
  expect(Math.abs(account?.week_pct ?? 1)).toBeLessThan(0.1);
  const race = await city.atomic((call) => call.all`select player from race where trading > 1`);
  expect(race).toEqual([]);
  const funds = await rowsOf<Fund & { known_followers: number }>(city, 'fund_board');
  expect(funds.find(({ handle }) => handle === '@Main')).toMatchObject({ followers: 10, known_followers: 0 });
  const listed = (await rowsOf<Company>(city, 'ipo_market')).filter(({ ticker }) =>
    /MAINCO|PUMP/.test(ticker),
  );
  // Companies are ranked by this number, which leaves out guests.
  expect(listed.map(({ known_holders }) => known_holders)).toEqual(Array.from({ length: 11 }, () => 0));
  const badges = await city.atomic(
    (call) =>
      call.all<{
        code: string;
      }>`select code from page.korl_badges_v6 where handle_key = '@main' order by code`,
  );
  expect(badges).toEqual([{ code: 'ipo_founder' }]);
});
