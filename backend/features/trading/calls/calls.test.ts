import { expect, test } from 'vitest';
import { BAD } from '../../../../records/scams.ts';
import type { SharedCall } from '../../../../records/trading/calls.ts';
import { testCity } from '../../../testing/city.ts';
import { makeEligible, traders } from '../../../testing/clans.ts';
import { rowsOf, runJobs, setPrice } from '../../../testing/desk.ts';
import { shareHome } from '../../../testing/homes.ts';
import { callingTraders } from './ai-traders.ts';

const city = testCity();
city.settings.vobbleOff = false;

const call = { symbol: 'AVAX', direction: 'bull', target: 45, timeframe: '1w' } as const;
const picture = `calls/${'0a'.repeat(16)}.jpg`;

function feed() {
  return rowsOf<SharedCall>(city, 'brainstorm_feed');
}

test('a call stores the current price, and is refused if it says nothing', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await setPrice(city, 'AVAX', 40);
  for (const [wrong, code] of [
    [{ target: 39.99 }, 'target_side'],
    [{ direction: 'bear' }, 'target_side'],
    [{ direction: 'bear', target: 40 }, 'target_side'],
    [{ target: 0 }, 'bad_target'],
    [{ symbol: 'BTC' }, 'bad_symbol'],
    [{ note: 'x'.repeat(201) }, 'bad_message'],
    [{ note: 'Free airdrop for everybody' }, 'note_check'],
    [{ note: 'see moon.xyz' }, 'note_check'],
  ] as const)
    await expect(anna.insert_brainstorm_ideas({ ...call, ...wrong })).rejects.toThrow(code);

  await anna.insert_brainstorm_ideas({ ...call, note: ' Up we go ', image_path: picture });
  await expect(anna.insert_brainstorm_ideas(call)).rejects.toThrow('slow_down');
  await expect(ben.insert_brainstorm_ideas({ ...call, image_path: picture })).rejects.toThrow('not_yours');
  const guest = { handle: '@Gast', device: 'phone' };
  await city.guest.insert_brainstorm_ideas({ ...call, ...guest, direction: 'bear', target: 38 });
  await setPrice(city, 'AVAX', 46);
  expect(await feed()).toEqual([
    expect.objectContaining({
      handle: '@Anna',
      note: 'Up we go',
      price_at_call: 40,
      price_now: 46,
      is_guest: false,
    }),
    expect.objectContaining({ handle: '@Gast', note: null, image_path: null, is_guest: true }),
  ]);
});

test('players can make ten calls a day', async () => {
  const [anna] = await city.players('@Anna');
  await setPrice(city, 'AVAX', 40);
  await city.atomic(
    (call) => call.all`insert into price_calls (player, at, symbol, direction, target)
      select ${anna.id}, ${call.now}, 'AVAX', 'bull', 45 from generate_series(1, 10)`,
  );
  await expect(anna.insert_brainstorm_ideas(call)).rejects.toThrow('daily_limit');
  city.wait(24);
  await anna.insert_brainstorm_ideas(call);
});

test('players can agree once, and reports of three people hide a call', async () => {
  const [anna, ...others] = await traders(city, '@Anna', '@Ben', '@Cem', '@Dot');
  await anna?.insert_brainstorm_ideas({ ...call, target: 1e6 });
  const idea_id = (await feed())[0]?.id ?? 0;
  const guest = { idea_id, handle: '@Gast' };
  for (const handle of ['@Gast', '@Gast', '@Another'])
    await city.guest.insert_brainstorm_fires({ idea_id, handle, voter: 'phone' });
  await expect(city.guest.insert_brainstorm_fires({ ...guest, voter: 'made up' })).rejects.toThrow(
    'handle_taken',
  );
  await expect(anna?.insert_brainstorm_fires({ idea_id })).rejects.toThrow('own_call');
  await others[0]?.insert_brainstorm_fires({ idea_id });
  expect(await feed()).toMatchObject([{ fires: 2 }]);

  await makeEligible(city, ...others.slice(1));
  for (const other of others) await other.insert_brainstorm_reports({ idea_id });
  for (const name of ['@One', '@Two', '@Three'])
    await city.guest.insert_brainstorm_reports({ idea_id, handle: name, reporter: name });
  expect(await feed()).toHaveLength(1);
  const housemates = await city.players('@Dad', '@Son');
  await makeEligible(city, ...others.slice(0, 1), ...housemates);
  const [, ...persons] = others;
  await shareHome(city, [...housemates, ...persons.slice(0, 1)], 14);
  for (const housemate of housemates) await housemate.insert_brainstorm_reports({ idea_id });
  expect(await feed()).toHaveLength(1);
  await others[0]?.insert_brainstorm_reports({ idea_id });
  expect(await feed()).toEqual([]);
});

test('AI traders make calls from the first day on, none of them already reached', async () => {
  await runJobs(city, callingTraders);
  const calls = await feed();
  expect(calls.length).toBeGreaterThan(5);
  for (const { direction, target, price_at_call: price, note } of calls) {
    expect(direction).toBe(target > (price ?? 0) ? 'bull' : 'bear');
    expect(note).not.toMatch(/[{}]|null/);
  }
  await runJobs(city, callingTraders);
  expect(await feed()).toHaveLength(calls.length + 1);
});

test.each([
  ['Breakout above the 50 MA, next stop $45.', false],
  ['A co-op of bulls', false],
  ['look at moon.com', true],
  ['0xabcdef', true],
  ['Join my Telegram', true],
])('"%s" is refused: %s', (note, isBad) => {
  expect(BAD.test(note)).toBe(isBad);
});
