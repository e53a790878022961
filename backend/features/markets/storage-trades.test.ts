import { beforeEach, expect, test } from 'vitest';
import { aiPlayersOf } from '../../city/neighbours/neighbours.ts';
import { type Caller, testCity } from '../../testing/city.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

async function stored(player: Caller) {
  const { items } = await player.empire_storage({ p_handle: '' });
  return items.map(({ id }) => id);
}

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  const pieces = [anna, anna, ben].map(({ id: owner }) => ({ code: 'vx_fire', owner }));
  await city.atomic((call) => call.insert('furniture', pieces));
});

test('two items are traded for one at once, and a gift asks for nothing', async () => {
  const [mine, theirs] = [await stored(anna), await stored(ben)];
  await anna.empire_trade_propose({ p_to: '@ben', p_give: mine, p_want: theirs });
  expect((await ben.empire_me()).trade).toEqual({ from: '@Anna', kind: 'items' });
  const [offer] = (await ben.empire_trades_me()).incoming;
  expect(offer).toMatchObject({ who: '@Anna', give: [{}, {}], want: [{}] });
  expect(await ben.empire_trade_answer({ p_id: offer?.id ?? 0, p_accept: true })).toEqual({ status: 'done' });
  expect([await stored(anna), await stored(ben)]).toEqual([theirs, mine]);

  await anna.empire_trade_propose({ p_to: '@Ben', p_give: theirs, p_want: [] });
  const [present] = (await ben.empire_trades_me()).incoming;
  await ben.empire_trade_answer({ p_id: present?.id ?? 0, p_accept: true });
  expect(await stored(anna)).toEqual([]);
  expect((await anna.empire_trades_me()).history).toMatchObject([{ n_want: 0 }, { n_give: 2, n_want: 1 }]);
});

test('a trade fails for good if an item has left storage', async () => {
  const [mine, theirs] = [await stored(anna), await stored(ben)];
  await anna.empire_trade_propose({ p_to: '@Ben', p_give: mine, p_want: theirs });
  await city.atomic((call) => call.all`update furniture set home = 1 where id = ${mine[1]}`);
  const [offer] = (await ben.empire_trades_me()).incoming;
  const accept = () => ben.empire_trade_answer({ p_id: offer?.id ?? 0, p_accept: true });
  expect(await accept()).toEqual({ status: 'failed' });
  expect([await stored(anna), await stored(ben)]).toEqual([mine, theirs]);
  expect((await anna.empire_trades_me()).history).toMatchObject([{ status: 'failed' }]);
  await expect(accept()).rejects.toThrow('trade_gone');
});

test('only free items can be offered, in a limited number of trades', async () => {
  const [mine, theirs] = [await stored(anna), await stored(ben)];
  const propose = (p_give: number[], p_want: number[], p_to = '@Ben') =>
    anna.empire_trade_propose({ p_to, p_give, p_want });
  await expect(propose(mine, [], '@anna')).rejects.toThrow('trade_self');
  await expect(propose([], theirs)).rejects.toThrow('trade_empty');
  const [neighbour] = await city.atomic(aiPlayersOf);
  await expect(propose(mine, [], neighbour?.handle), 'nobody would answer').rejects.toThrow(
    'neighbour_items',
  );
  await expect(anna.empire_storage({ p_handle: neighbour?.handle ?? '' })).rejects.toThrow('neighbour_items');
  await expect(propose(theirs, mine)).rejects.toThrow('not_free');
  await expect(propose([...Array(13).keys()], [])).rejects.toThrow('trade_many');
  for (let count = 0; count < 10; count++) await propose(mine, []);
  await expect(propose(mine, [])).rejects.toThrow('trade_many');
});
