import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';
import { aiPlayersOf } from './neighbours.ts';
import { neighbourTrades } from './trades.ts';

const city = testCity();
let anna: Caller;
let neighbour = '';

/** The AI player owns the upper row of a block, Anna the lower one. */
beforeEach(async () => {
  [anna] = await city.players('@Anna');
  await clearLand(city);
  neighbour = await city.atomic(async (call) => {
    const [other] = await aiPlayersOf(call);
    if (!other) throw new Error('Nobody lives here.');
    const rowOf = (owner: string, y: number, paid: number) =>
      [40, 41, 42, 43, 44].map((x) => ({ x, y, owner, land: 9_000, paid }));
    await call.all`delete from plots where owner = ${other.id}`;
    await call.insert('plots', [...rowOf(other.id, 40, 9_000), ...rowOf(anna.id, 41, 9_000)]);
    await call.all`update players set earned = 100000 where id = ${anna.id}`;
    return other.handle;
  });
  await enrich(city, anna, 2_000_000);
  await give(city, anna, 100_000);
});

async function answerTo(give: number[][], get: number[][], coins: { pay?: number; ask?: number }) {
  await anna.empire_trade_offer({
    p_to: neighbour,
    p_give_plots: give,
    p_get_plots: get,
    p_give_coins: coins.pay ?? 0,
    p_get_coins: coins.ask ?? 0,
  });
  await city.atomic((call) => neighbourTrades.run(call));
  expect((await anna.empire_trade_list())[0]?.status).toBe('open');
  city.wait(0.02);
  await city.atomic((call) => neighbourTrades.run(call));
  const { msgs } = await anna.empire_thread({ p_handle: neighbour });
  expect(msgs).toHaveLength(1);
  return (await anna.empire_trade_list())[0]?.status;
}

test.each([
  ['done', 'a little more than they give', [[40, 41]], [[40, 40]], { pay: 1_000 }],
  ['done', 'coins alone, when there are enough', [], [[40, 40]], { pay: 10_500 }],
  ['declined', 'plot for plot, as moving has to be worth it', [[40, 41]], [[40, 40]], {}],
  [
    'declined',
    'coins of their own',
    [
      [40, 41],
      [41, 41],
    ],
    [[40, 40]],
    { ask: 100 },
  ],
  [
    'declined',
    'so much that hardly any land is left',
    [],
    [
      [40, 40],
      [41, 40],
    ],
    { pay: 25_000 },
  ],
])('%s: an AI player is offered %s', async (status, _, give, get, coins) => {
  expect(await answerTo(give, get, coins)).toBe(status);
  expect(await wrongBalances(city)).toEqual([]);
});

test("AI players don't accept businesses with partners", async () => {
  const [ben] = await city.players('@Ben');
  await city.atomic(async (call) => {
    await call.all`update plots set item = 'lemonade', rent_from = ${call.now} where x = 40 and y = 41`;
    await call.all`insert into partners (building, player, pct, price, since)
      select building, ${ben.id}, 20, 1000, ${call.now} from plots where x = 40 and y = 41`;
  });
  expect(await answerTo([[40, 41]], [[40, 40]], {})).toBe('declined');
});
