import { expect, test } from 'vitest';
import { hotNeighbours, hotRounds } from '../../city/neighbours/hot-spots.ts';
import { testCity } from '../../testing/city.ts';
import { shareHome } from '../../testing/homes.ts';
import { enrich, give, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';

const city = testCity();

/** Creates players with coins, a sufficient level and past rent, which limits what they can lose. */
async function rivals() {
  const players = await city.players('@Anna', '@Ben', '@Cleo');
  for (const player of players) {
    await give(city, player, 500_000);
    await enrich(city, player, 1_000_000);
    await city.atomic((call) => call.all`update players set earned = 1000000 where id = ${player.id}`);
  }
  return players;
}

/** All existing coins, including those in the Vault. */
async function allCoins() {
  const sum = await city.atomic(
    (call) => call.one<{ coins: number }>`select ((select sum(balance) from players)
      + (select vault from hot_rounds where payout is null))::bigint as coins`,
  );
  return sum?.coins ?? 0;
}

const balanceOf = async (player: { empire_me(): Promise<{ balance: number }> }) =>
  (await player.empire_me()).balance;

test('one of two concurrent buyers gets a spot, at the price on the button', async () => {
  const [anna, ben, cleo] = await rivals();
  const buys = [anna, ben].map((player) => player.empire_hot_buy({ p_id: 'seat', p_price: 10_000 }));
  expect((await Promise.allSettled(buys)).map(({ status }) => status).sort()).toEqual([
    'fulfilled',
    'rejected',
  ]);
  await expect(cleo.empire_hot_buy({ p_id: 'seat', p_price: 10_000 })).rejects.toThrow('hot_price');
  const { props, feed } = await cleo.empire_hot_info();
  expect(props.find(({ id }) => id === 'seat')).toMatchObject({ buys: 1, price: 13_000 });
  expect(feed).toHaveLength(1);
});

test('owners earn in proportion to their price, and no coins are created', async () => {
  const [anna, ben, cleo] = await rivals();
  await anna.empire_hot_buy({ p_id: 'seat', p_price: 10_000 });
  await cleo.empire_hot_buy({ p_id: 'bench', p_price: 500 });
  await expect(anna.empire_hot_buy({ p_id: 'seat', p_price: 13_000 })).rejects.toThrow('already_yours');
  const before = { all: await allCoins(), anna: await balanceOf(anna), cleo: await balanceOf(cleo) };
  const { vault } = (await ben.empire_hot_info()).round;
  expect(await ben.empire_hot_buy({ p_id: 'seat', p_price: 13_000 })).toEqual({
    name: 'Row one, seat one',
    next: 16_900,
  });
  expect(await balanceOf(anna)).toBe(before.anna + 11_500);
  expect(await newNoticesOf(city, anna)).toEqual([
    '🔑 Row one, seat one · @Ben bought it from you · +11,500 ¢',
    '🔑 @Cleo took the Vault key from you',
  ]);
  expect(await newNoticesOf(city, cleo)).toEqual(['🔑 @Ben took the Vault key from you']);
  expect(await balanceOf(cleo)).toBe(before.cleo + 900);
  const { round, leaders } = await anna.empire_hot_info();
  expect(round).toMatchObject({ vault: vault + 500, key: '@Ben' });
  expect(leaders).toEqual([
    { handle: '@Anna', earned: 1_500, buys: 1 },
    { handle: '@Cleo', earned: 900, buys: 1 },
  ]);
  expect(await allCoins()).toBe(before.all - 100);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a round that ended during downtime has one winner, even with a purchase at once', async () => {
  const [anna, ben] = await rivals();
  for (const p_id of ['puddle', 'kiosk'])
    await ben.empire_hot_buy({ p_id, p_price: p_id === 'kiosk' ? 1_000 : 750 });
  await anna.empire_hot_buy({ p_id: 'bench', p_price: 500 });
  const before = { all: await allCoins(), anna: await balanceOf(anna) };
  const { vault } = (await anna.empire_hot_info()).round;
  city.wait(80);
  await ben.empire_hot_buy({ p_id: 'bench', p_price: 500 });
  await city.atomic(hotRounds.run);
  await city.atomic(hotRounds.run);
  const payout = Math.floor(vault / 2);
  expect(await balanceOf(anna)).toBe(before.anna + payout);
  const { round, last, props, feed } = await anna.empire_hot_info();
  expect(last).toEqual({ winner: '@Anna', payout });
  const notices = (await anna.empire_inbox()).notices.map(({ text }) => text);
  const won = `${payout.toLocaleString('en-US')} ¢ from the Vault`;
  expect(notices).toEqual([`🔑 You won ${won}`]);
  expect(await newNoticesOf(city, ben)).toEqual([`🔑 @Anna won ${won} · your hot spots are free again`]);
  expect(round).toMatchObject({ key: '@Ben', vault: vault - payout + 19 });
  expect(props.filter(({ owner }) => owner)).toMatchObject([{ id: 'bench', owner: '@Ben', buys: 1 }]);
  expect(feed.map(({ kind }) => kind)).toEqual(['buy', 'win']);
  expect(await allCoins()).toBe(before.all - 500 + 19);
});

test('newcomers can only buy cheap spots', async () => {
  const [anna] = await city.players('@Anna');
  await give(city, anna, 100_000);
  await expect(anna.empire_hot_buy({ p_id: 'post', p_price: 3_000 })).rejects.toThrow('hot_limit');
  await anna.empire_hot_buy({ p_id: 'stall', p_price: 2_000 });
  expect((await anna.empire_hot_info()).me).toMatchObject({ key: true, props: ['stall'], room: 500 });
});

test("players with too little rent for another player's spot are told before they try", async () => {
  const [anna] = await rivals();
  const [newcomer] = await city.players('@New');
  await anna.empire_hot_buy({ p_id: 'bench', p_price: 500 });
  const canBuy = async () => {
    const { props } = await newcomer.empire_hot_info();
    return !props.find(({ id }) => id === 'bench')?.refusal;
  };
  expect(await canBuy()).toBe(false);
  await expect(newcomer.empire_hot_buy({ p_id: 'bench', p_price: 650 })).rejects.toThrow('hot_rent');
  await city.atomic((call) => call.all`update players set earned = 100000 where id = ${newcomer.id}`);
  expect(await canBuy()).toBe(true);
  await newcomer.empire_hot_buy({ p_id: 'bench', p_price: 650 });
});

test('an AI player buys a spot after hours, but the player keeps the key', async () => {
  const [anna] = await rivals();
  await anna.empire_hot_buy({ p_id: 'bench', p_price: 500 });
  await city.atomic(hotNeighbours.run);
  expect((await anna.empire_hot_info()).me.props).toEqual(['bench']);
  city.wait(3);
  await city.atomic(hotNeighbours.run);
  const { me, feed, leaders } = await anna.empire_hot_info();
  expect(me).toMatchObject({ key: true, props: [], earned: 75 });
  expect(feed.map(({ kind }) => kind)).toEqual(['neighbour', 'buy']);
  expect(leaders).toEqual([{ handle: '@Anna', earned: 75, buys: 1 }]);
});

test("housemates are paid in full, but can't buy from a player far ahead", async () => {
  const [anna, ben] = await rivals();
  await shareHome(city, [anna, ben]);
  await city.atomic((call) => call.all`update players set earned = 3000000 where id = ${ben.id}`);
  await anna.empire_hot_buy({ p_id: 'bench', p_price: 500 });
  const before = await balanceOf(anna);
  await ben.empire_hot_buy({ p_id: 'bench', p_price: 650 });
  expect(await balanceOf(anna)).toBe(before + 575);
  const { props } = await anna.empire_hot_info();
  expect(props.find(({ id }) => id === 'bench')?.refusal).toBe('same_network');
  await expect(anna.empire_hot_buy({ p_id: 'bench', p_price: 845 })).rejects.toThrow('same_network');
  expect(await balanceOf(anna)).toBe(before + 575);
});
