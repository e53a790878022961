import { type Hex, maxUint256, parseEther, zeroAddress } from 'viem';
import { beforeEach, expect, test, vi } from 'vitest';
import { HireEscrowAbi, KorlAbi } from '../../../../contracts/abi.ts';
import type { AdvisedMove, Coin, HireStart, TaskResult } from '../../../../records/agents/hire.ts';
import { hashed } from '../../../call.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { ownersShare, rentsOf } from '../../../city/coins/rents.ts';
import { empireOf } from '../../../city/empire.ts';
import { advisers } from '../../../content/agents/for-hire.ts';
import type { ServerContext } from '../../../define.ts';
import { contextOn, testChain } from '../../../testing/chain.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { clearLand, give } from '../../../testing/land.ts';
import { hiredAdvisers } from './at-work.ts';
import { bookHire } from './payments.ts';
import { askAdvisers } from './tasks.ts';

const city = testCity();
const gas = 500_000n;
const KEY = 'a key';
let chain: Awaited<ReturnType<typeof testChain>>;
let context: ServerContext;

beforeEach(async () => {
  chain = await testChain();
  context = contextOn(chain, city);
});

/** Creates a wallet with AVAX and $KORL, and links it to the player, if any. */
async function fundedWallet(player?: Caller) {
  const wallet = chain.wallet();
  const { address } = wallet.account;
  await chain.node.fund(address, parseEther('10'));
  const korl = { address: chain.contracts.korlToken, abi: KorlAbi, gas } as const;
  const sent = { functionName: 'transfer', args: [address, parseEther('100000')] } as const;
  await chain.wallet(chain.operator).writeContract({ ...korl, ...sent });
  const args = [chain.contracts.hireEscrow, maxUint256] as const;
  await wallet.writeContract({ ...korl, functionName: 'approve', args });
  const linked = { player: player?.id, address: address.toLowerCase(), is_korl: false, dollars: 0 };
  if (player) await city.atomic((call) => call.insert('wallets', [linked]));
  return wallet;
}

type Wallet = Awaited<ReturnType<typeof fundedWallet>>;

function ask(slug: string, input: Record<string, string>, cur: Coin = 'korl') {
  const data = { slug, cur, input, view_key_hash: hashed(KEY) };
  return askAdvisers.run(context, { action: 'hire_start', data }) as Promise<HireStart>;
}

function fetchResult({ ref }: HireStart, action: 'task' | 'task_sync' = 'task_sync', view_key = KEY) {
  return askAdvisers.run(context, { action, data: { ref, view_key } }) as Promise<TaskResult>;
}

function pay(wallet: Wallet, { agent_id, ref16, spec, deliver_by, quote }: HireStart, share = 1n) {
  const wei = BigInt(quote.wei) / share;
  return wallet.writeContract({
    ...{ address: chain.contracts.hireEscrow, abi: HireEscrowAbi, functionName: 'hire', gas },
    args: [BigInt(agent_id), ref16 as Hex, spec as Hex, BigInt(deliver_by), quote.token as Hex, wei],
    value: quote.token === zeroAddress ? wei : 0n,
  });
}

async function korlOf(address: Hex) {
  const korl = { address: chain.contracts.korlToken, abi: KorlAbi } as const;
  return context.chain.client.readContract({ ...korl, functionName: 'balanceOf', args: [address] });
}

/** Advances the clocks of the city and its chain. */
function pass(hours: number) {
  city.wait(hours);
  chain.advance(3600 * hours);
}

function movesIn({ result = '' }: TaskResult): AdvisedMove[] {
  return JSON.parse(/```actions\n(.*)\n```/.exec(result)?.[1] ?? '[]');
}

/** Creates a player with a shop, an empty plot next to it and coins. */
async function shopkeeper(handle: `@${string}`, y: number) {
  const [player] = await city.players(handle);
  await give(city, player, 100_000);
  for (const x of [40, 41]) await player.empire_buy_land({ p_x: x, p_y: y });
  await player.empire_build({ p_x: 40, p_y: y, p_item: 'lemonade' });
  return player;
}

function rentOf({ id }: Caller) {
  return city.atomic(async (call) => {
    const me = await playerOf(call, id);
    return ownersShare((await rentsOf(call, me, await empireOf(call, me))).businesses, 'rent');
  });
}

test('paid advice can be followed, and the adviser is paid after three days', async () => {
  await clearLand(city);
  const ada = await shopkeeper('@Ada', 46);
  const wallet = await fundedWallet(ada);
  await expect(ask('zezo-manager', { player_handle: 'Nobody' })).rejects.toThrow('no_player');
  await expect(ask('uncle-unknown', { player_handle: 'ada' })).rejects.toThrow('no_adviser');
  await ada.empire_collect();
  // Brings a few coins of rent, which aren't worth mentioning.
  pass(0.5);
  const task = await ask('zezo-manager', { player_handle: 'ada' });
  expect(await fetchResult(task)).toMatchObject({ status: 'new' });
  expect(await bookHire.run(context, { tx: await pay(wallet, task), ref: null })).toEqual({ ok: true });
  const answer = await fetchResult(task);
  expect(answer).toMatchObject({ status: 'delivered', chain_id: '1' });
  expect(answer.result).toContain('Nothing falls due this week');
  expect(answer.result).not.toContain('of rent wait');
  await expect(fetchResult(task, 'task', 'another key')).rejects.toThrow('no_task');
  const moves = movesIn(answer);
  expect(moves.length).toBeGreaterThan(0);
  const before = await rentOf(ada);
  for (const { type, x: p_x, y: p_y, item = '' } of moves)
    await (type === 'build'
      ? ada.empire_build({ p_x, p_y, p_item: item })
      : ada.empire_upgrade({ p_x, p_y }));
  await city.atomic((call) => call.all`update plots set ready_at = ${call.now} where owner = ${ada.id}`);
  const promised = moves.map(({ why = '' }) => Number(/\+([\d,]+)/.exec(why)?.[1]?.replace(',', '')));
  const sum = promised.reduce((all, coins) => all + coins, 0);
  // Her rents are doubled for the first week. The advice counts with the factor of 1.5 that follows.
  expect(((await rentOf(ada)) - before) / sum).toBeCloseTo(2 / 1.5, 1);
  await ada.empire_agent_applied({ p_ref: task.ref, p_n: moves.length });
  expect(await ada.empire_agent_office()).toMatchObject({ hired: 1 });
  const { explore } = await ada.empire_quests();
  expect(explore.find(({ event }) => event === 'hireAgent')).toMatchObject({ done: true });

  const { treasury } = chain.contracts;
  await hiredAdvisers.runWithContext(context);
  expect(await korlOf(treasury)).toBe(0n);
  pass(73);
  await hiredAdvisers.runWithContext(context);
  expect(await korlOf(treasury)).toBe(BigInt(task.quote.wei));
  const { chain_id, ...later } = await fetchResult(task);
  expect([chain_id, later.result]).toEqual([undefined, answer.result]);

  pass(30 * 24);
  const hungry = await ask('zezo-manager', { player_handle: 'ada' });
  await bookHire.run(context, { tx: await pay(wallet, hungry), ref: null });
  expect((await fetchResult(hungry)).result).toMatch(/takes 40\s% of all your rent/);
});

test('other wallets see no private data, and wrong payments buy no advice', async () => {
  await clearLand(city);
  const ada = await shopkeeper('@Ada', 46);
  const stranger = await fundedWallet();
  const paid = await ask('penny-ledger', { player_handle: '@Ada' }, 'avax');
  await pay(stranger, paid);
  // The page was closed before it could report the payment.
  await context.chain.catchUp();
  await hiredAdvisers.runWithContext(context);
  expect(await city.atomic((call) => call.all`select text from notices where player = ${ada.id}`)).toEqual([
    { text: '🤖 Penny Ledger has answered. Look under My results.' },
  ]);
  const { result, status } = await fetchResult(paid, 'task');
  expect(status).toBe('delivered');
  expect(result).toContain('none of my business');
  expect(result).not.toContain('falls due');

  const before = await korlOf(stranger.account.address);
  const small = await ask('aunt-upgrade', { player_handle: 'Ada' });
  const trade = { player_handle: 'Ada', budget: '500', temper: 'Bold' };
  await expect(ask('zezo-trader', { ...trade, budget: '2.5' })).rejects.toThrow('bad_amount');
  await expect(ask('zezo-trader', { ...trade, budget: '1' })).rejects.toThrow('small_budget');
  await expect(ask('captain-clover', { player_handle: 'Ada' })).rejects.toThrow('clan_first');
  await city.players('@Newcomer');
  await expect(ask('lotte-landwise', { player_handle: 'Newcomer' })).rejects.toThrow('land_first');
  const other = await ask('zezo-trader', trade);
  expect(await bookHire.run(context, { tx: await pay(stranger, small, 2n), ref: null })).toEqual({
    error: 'task_underpaid',
  });
  await pay(stranger, { ...other, agent_id: small.agent_id });
  await pay(stranger, { ...other, ref16: `0x${'ab'.repeat(16)}` });
  expect(await fetchResult(other)).toMatchObject({ status: 'failed', error: 'other_adviser' });
  pass(25);
  await hiredAdvisers.runWithContext(context);
  expect(await korlOf(stranger.account.address)).toBe(before);
  expect(await fetchResult(small)).toMatchObject({ status: 'refunded' });
});

test('players without a wallet have no advisers', async () => {
  const [ben] = await city.players('@Ben');
  expect(await ben.empire_agent_office()).toEqual({ wallet: '', agents: [], hired: 0 });
});

test("a refund that keeps failing doesn't delay other payments", async () => {
  const [ben] = await city.players('@Ben');
  const task = await ask('gwen-goals', { player_handle: 'Ben' });
  const long = {
    deliver_by: new Date(0),
    at: new Date(0),
    try_at: new Date(0),
    client: '',
    outcome: 'no_task',
  };
  await city.atomic((call) =>
    call.insert('adviser_payments', [{ ...long, task: 999, ref: '', tries: 1100 }]),
  );
  await pay(await fundedWallet(ben), task);
  expect(await fetchResult(task)).toMatchObject({ status: 'delivered' });
});

const slugs = advisers.map(({ slug }) => slug);
test.each(slugs.filter((slug) => slug !== 'basma-bargain'))('%s answers in whole sentences', async (slug) => {
  await clearLand(city);
  const ada = await shopkeeper('@Ada', 46);
  await city.atomic(
    (call) => call.all`update players set clan = (select min(id) from clans) where id = ${ada.id}`,
  );
  const wallet = await fundedWallet(ada);
  const task = await ask(slug, { player_handle: 'Ada', coins: '40,000', budget: '500', temper: 'Steady' });
  await pay(wallet, task);
  const { result = '' } = await fetchResult(task);
  expect(result.split('```')[0]).toMatch(/Ada.+\n\n.{20}/s);
  expect(result).not.toMatch(/\{\w+\}|undefined|NaN|Infinity/);
});

test('only sells advice on bargains while there are some', async () => {
  await clearLand(city);
  const [zoe] = await city.players('@Zoe');
  await give(city, zoe, 100_000);
  const bargain = () => ask('basma-bargain', { player_handle: 'Zoe' });
  await expect(bargain()).rejects.toThrow('no_bargain');
  const ben = await shopkeeper('@Ben', 46);
  await city.atomic((call) => call.all`update players set earned = 1000000 where id = ${ben.id}`);
  await ben.empire_list_sale2({ p_x: 40, p_y: 46, p_price: 4500 });
  const task = await bargain();
  // She can no longer afford it.
  await city.atomic((call) => call.all`update players set balance = 4000 where id = ${zoe.id}`);
  await pay(await fundedWallet(zoe), task);
  expect((await fetchResult(task)).result).toMatch(/@Ben asks 4,500/);
});

test("advice suggests something useful, even outside the adviser's subject", async () => {
  await clearLand(city);
  const [ada, ben] = await city.players('@Ada', '@Ben');
  for (const [y, player] of [ada, ben].entries()) {
    await give(city, player, 100_000);
    await player.empire_buy_land({ p_x: 40, p_y: 40 + 6 * y });
  }
  // It is still under construction.
  await ben.empire_build({ p_x: 40, p_y: 46, p_item: 'lemonade' });
  for (const [slug, player] of [
    ['aunt-upgrade', ada],
    ['basil-bonus', ben],
  ] as const) {
    const task = await ask(slug, { player_handle: player === ada ? 'Ada' : 'Ben' });
    await pay(await fundedWallet(player), task);
    expect(movesIn(await fetchResult(task))).toContainEqual(expect.objectContaining({ type: 'build' }));
  }
});

test('a server killed while sending delivers once, or refunds', async () => {
  const [ben] = await city.players('@Ben');
  const wallet = await fundedWallet(ben);
  const { hires } = context.chain;
  if (!hires) throw new Error('no escrow');
  const { send } = hires;
  const task = await ask('gwen-goals', { player_handle: 'Ben' });
  await pay(wallet, task);
  await context.chain.catchUp();
  const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
  for (const isSent of [false, true]) {
    Object.assign(hires, {
      async send(data: Hex) {
        if (isSent) await send(data);
        throw new Error('killed');
      },
    });
    await hiredAdvisers.runWithContext(context);
    pass(0.1);
  }
  expect(complaint).toHaveBeenCalledTimes(2);
  Object.assign(hires, { send: () => expect.fail('The chain has it already') });
  await hiredAdvisers.runWithContext(context);
  expect(await fetchResult(task)).toMatchObject({ status: 'delivered' });

  // The server doesn't run until the deadline has passed.
  Object.assign(hires, { send });
  const [dan] = await city.players('@Dan');
  const other = await fundedWallet(dan);
  const late = await ask('gwen-goals', { player_handle: 'Dan' });
  const before = await korlOf(other.account.address);
  await pay(other, late);
  await context.chain.catchUp();
  const { explore } = await dan.empire_quests();
  expect(explore.find(({ event }) => event === 'hireAgent')).toMatchObject({ done: false });
  pass(25);
  await context.chain.catchUp();
  await hiredAdvisers.runWithContext(context);
  expect(await fetchResult(late)).toMatchObject({ status: 'refunded' });
  expect(await korlOf(other.account.address)).toBe(before);
});
