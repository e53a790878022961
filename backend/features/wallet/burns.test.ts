import { concat, encodeFunctionData, type Hex, parseEther } from 'viem';
import { beforeEach, expect, test } from 'vitest';
import { CityPayAbi, KorlAbi, Multicall3Abi } from '../../../contracts/abi.ts';
import { BURN_RATE, type BurnResult } from '../../../records/wallet/burns.ts';
import { BURN } from '../../../records/wallet/payments.ts';
import { coinPrices } from '../../city/coin-prices.ts';
import { burnMultiplier, endOfHour, nextHappyHour } from '../../city/economy/happy-hours.ts';
import type { Player, ServerContext } from '../../define.ts';
import { contextOn, testChain } from '../../testing/chain.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';
import { claimBurn } from './burns.ts';

const city = testCity();
let chain: Awaited<ReturnType<typeof testChain>>;
let context: ServerContext;
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  chain = await testChain();
  context = contextOn(chain, city);
});

/** A call that transfers $KORL, followed by a code. */
function transfer(to: Hex, korl: string, code = '') {
  const args = [to, parseEther(korl)] as const;
  return concat([encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args }), `0x${code}`]);
}

/** Sends $KORL to the burn address. */
function burn(korl: string, code: string) {
  const data = transfer(BURN, korl, code);
  return chain.wallet(chain.operator).sendTransaction({ to: chain.contracts.korlToken as Hex, data });
}

function claim(player: Caller, burned: { tx?: string; code?: string }) {
  const atomic: ServerContext['atomic'] = (work) =>
    city.atomic(async (call) => {
      const me = (await call.one<Player>`select * from players where id = ${player.id}`) as Player;
      return work({ ...call, me: async () => me });
    });
  return claimBurn.run({ ...context, atomic }, { tx: null, code: null, ...burned });
}

const coinsOf = async (player: Caller) => (await player.empire_me()).balance;

test('every burn is paid once, at the quoted price, however it is found', async () => {
  const before = await coinsOf(anna);
  const { code } = await anna.empire_burn_intent({ p_mode: 'coins' });
  const price = await city.atomic((call) => call.one<{ dollars: number }>`select dollars from burn_codes`);
  await expect(claim(anna, { code })).rejects.toThrow('pending');
  const tx = await burn('20000.5', code);
  const [, first, second] = await Promise.all([
    context.chain.catchUp(),
    claim(anna, { tx }),
    claim(anna, { code }),
  ]);
  const { mult } = first as BurnResult;
  const coins = Math.floor(20_000.5 * (price?.dollars ?? 0) * BURN_RATE * mult);
  expect(first).toMatchObject({ tx, korl: 20_000.5, mode: 'coins', coins, gems: 0 });
  expect(second).toEqual(first);
  expect(await coinsOf(anna)).toBe(before + coins);
  await expect(claim(ben, { tx })).rejects.toThrow('tx_used');

  // A second burn with the same code counts, too.
  await burn('1000', code);
  await context.chain.catchUp();
  const { burned, me } = await anna.empire_wallstreet();
  expect(burned).toMatchObject({ korl: 21_000, count: 2 });
  expect(me?.all.burn).toBe(burned.coins);
  expect(await coinsOf(anna)).toBe(before + burned.coins);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a burn uses the quoted price, unless that differs too much', async () => {
  const { korl } = await city.atomic((call) => coinPrices(call, context.settings));
  for (const quoted of [1.005 * korl, 0.9 * korl, 2 * korl])
    await anna.empire_burn_intent({ p_mode: 'gems', p_price: quoted });
  const prices = await city.atomic(
    (call) => call.all<{ dollars: number }>`select dollars from burn_codes order by dollars`,
  );
  expect(prices.map(({ dollars }) => dollars / korl)).toEqual(
    [1, 1.005, 1.01].map((share) => expect.closeTo(share, 3)),
  );
});

test('gems are separate from coins', async () => {
  const { code } = await anna.empire_burn_intent({ p_mode: 'gems' });
  const before = await coinsOf(anna);
  const burned = await claim(anna, { tx: await burn('100000', code) });
  expect(burned).toMatchObject({ mode: 'gems', coins: 0, gems: expect.any(Number) });
  const gems = await city.atomic((call) => call.all`select gems from players where id = ${anna.id}`);
  expect(gems).toEqual([{ gems: (burned as BurnResult).gems }]);
  expect(await coinsOf(anna)).toBe(before);
});

test("a burn without a known code isn't credited", async () => {
  for (const code of ['', 'ab'.repeat(16)]) {
    const tx = await burn('5', code);
    await expect(claim(anna, { tx })).rejects.toThrow('no_ref_in_tx');
  }
  await expect(claim(anna, { tx: `0x${'12'.repeat(32)}` })).rejects.toThrow('pending');
});

test('half of a payment is burned, and brings nothing on top', async () => {
  const { code } = await anna.empire_burn_intent({ p_mode: 'coins' });
  const before = await coinsOf(anna);
  const { cityPay, korlToken } = chain.contracts;
  const owner = chain.wallet(chain.operator);
  await owner.sendTransaction({
    to: korlToken,
    data: encodeFunctionData({ abi: KorlAbi, functionName: 'approve', args: [cityPay, parseEther('1000')] }),
  });
  const pay = { abi: CityPayAbi, functionName: 'pay' } as const;
  const args = [BURN, parseEther('1000'), `0x${'12'.repeat(16)}`] as const;
  const data = concat([encodeFunctionData({ ...pay, args }), transfer(BURN, '500', code)]);
  const tx = await owner.sendTransaction({ to: cityPay, data });
  await expect(claim(anna, { tx })).rejects.toThrow('no_ref_in_tx');
  expect(await coinsOf(anna)).toBe(before);
});

test('equal burns in one transaction are credited to each player', async () => {
  const { korlToken, multicall } = chain.contracts;
  const owner = chain.wallet(chain.operator);
  await owner.sendTransaction({ to: korlToken, data: transfer(multicall, '2000') });
  const players = [anna, ben];
  const codes = await Promise.all(players.map((player) => player.empire_burn_intent({ p_mode: 'gems' })));
  const calls = codes.map(({ code }) => ({
    target: korlToken,
    allowFailure: false,
    callData: transfer(BURN, '1000', code),
  }));
  const both = { abi: Multicall3Abi, functionName: 'aggregate3', args: [calls] } as const;
  const tx = await owner.sendTransaction({ to: multicall, data: encodeFunctionData(both) });
  await context.chain.processTransaction(tx);
  for (const [place, player] of players.entries())
    expect(await claim(player, codes[place] ?? {})).toMatchObject({ tx, korl: 1000 });
});

test('an expired price only counts if it is lower', async () => {
  const [dear, cheap] = await Promise.all([
    anna.empire_burn_intent({ p_mode: 'coins' }),
    anna.empire_burn_intent({ p_mode: 'coins' }),
  ]);
  await city.atomic(
    (call) => call.all`update burn_codes set dollars = case code when ${dear.code} then 1 else 0.00001 end`,
  );
  chain.advance(3_700);
  const late = await claim(anna, { tx: await burn('10000', dear.code) });
  expect((late as BurnResult).coins).toBeLessThan(0.1 * 10_000 * BURN_RATE);
  const mult = burnMultiplier(new Date(Date.now() + 3_700_000));
  expect(await claim(anna, { tx: await burn('10000', cheap.code) })).toMatchObject({ coins: 1_315 * mult });
});

test('a burn started in a happy hour keeps its bonus after the hour', async () => {
  const { code } = await anna.empire_burn_intent({ p_mode: 'coins' });
  const end = Number(endOfHour(nextHappyHour(new Date())));
  await city.atomic((call) => call.all`update burn_codes set made_at = ${new Date(end - 10_000)}`);
  chain.advance(Math.ceil((end - Date.now()) / 1000) + 20);
  expect(await claim(anna, { tx: await burn('10000', code) })).toMatchObject({ mult: 2 });
});
