import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type Hex, parseEther, toHex } from 'viem';
import { beforeEach, expect, test, vi } from 'vitest';
import { CityPayAbi } from '../../contracts/abi.ts';
import { marketPrices } from '../outside/market-prices.ts';
import { type Caller, testCity } from '../testing/city.ts';
import { wrongBalances } from '../testing/land.ts';
import { testPayer } from '../testing/payments.ts';
import { newRefunds } from './refunds.ts';

const city = testCity();
const bank = testPayer(city);
const { pay, payAvax, claim, catchUp } = bank;
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

const refunds = () =>
  city.atomic((call) => call.all`select payer, coin, amount::text, tx, reason from refunds order by at`);
const pack = { p_kind: 'coins', p_code: '2' };
const coinsOf = async (player: Caller) => (await player.empire_me()).balance;

test('a payment is credited once, whether claimed, found by itself, or both at the same time', async () => {
  const before = await coinsOf(anna);
  const { ref } = await anna.empire_korl_intent(pack);
  expect(await claim({ ref })).toEqual({ error: 'pending' });
  // Starting over returns the same reference, which can't be paid twice.
  const retried = await anna.empire_korl_intent(pack);
  expect(retried.ref).toBe(ref);
  const tx = await pay(retried);
  const credited = { ok: true, kind: 'coins' };
  const answers = await Promise.all([claim({ tx }), catchUp(), claim({ ref, tx }), claim({ ref })]);
  expect(answers).toEqual([{ ok: true }, undefined, credited, credited]);
  const second = await payAvax(ref).catch((error) => error.message);
  expect(second).toMatch('bad_ref');
  expect(await claim({ ref, tx: await pay(retried) })).toEqual(credited);
  expect(await coinsOf(anna)).toBe(before + 25_000);
  expect((await anna.empire_korl_intent(pack)).ref).not.toBe(ref);
  expect(await wrongBalances(city)).toEqual([]);
});

test('AVAX names the purchase too, and costs a little more', async () => {
  const { ref, amount } = await anna.empire_korl_intent({ p_kind: 'vip' });
  const { usd, avax } = await ben.empire_pay_quote({ p_ref: ref });
  const prices = await city.atomic(
    (call) =>
      call.one<{
        korl: number;
        avax: number;
      }>`select price_at('KORL', ${call.now}) as korl, price_at('AVAX', ${call.now}) as avax`,
  );
  expect(usd).toBe(5);
  expect(Number(avax) * (prices?.avax ?? 0)).toBeCloseTo(5, 3);
  expect(Number(amount) * (prices?.korl ?? 0)).toBeCloseTo(4.75, 2);

  const tx = await payAvax(ref);
  await catchUp();
  expect(await claim({ ref, tx, chain: 1, relay: true })).toEqual({ ok: true, kind: 'vip' });
  const { vip, until } = await anna.empire_vip_me();
  expect(vip).toBe(true);
  expect(await city.guest.empire_vip_list()).toEqual(['@Anna']);
  const { ref: more } = await anna.empire_korl_intent({ p_kind: 'vip' });
  await claim({ tx: await payAvax(more) });
  const days = (Date.parse((await anna.empire_vip_me()).until ?? '') - Date.parse(until ?? '')) / 86_400_000;
  expect(days).toBe(30);
});

test('a KORL Wallet with ten dollars in it takes 40 % off', async () => {
  const { ref: p_ref, amount } = await anna.empire_korl_intent(pack);
  const full = Number(amount);
  const linked = { player: anna.id, address: '0xa', is_korl: true, dollars: 10 };
  await city.atomic((call) => call.insert('wallets', [linked]));
  // The agreed price stays valid for its time.
  expect(await anna.empire_korl_intent({ ...pack, p_ref })).toMatchObject({ ref: p_ref });
  expect(Number((await anna.empire_korl_intent(pack)).amount) / full).toBeCloseTo(0.6, 2);
  city.wait(0.6);
  await expect(anna.empire_korl_intent({ ...pack, p_ref })).rejects.toThrow('price_old');
});

test('payments that buy nothing are listed for refunds, once', async () => {
  const intent = await anna.empire_korl_intent(pack);
  const before = await coinsOf(anna);
  const tx = await pay(intent, 0.999);
  expect(await claim({ tx, ref: intent.ref })).toEqual({ error: 'amount_mismatch' });
  const stranger = { ...intent, ref: '12'.repeat(16) };
  expect(await claim({ tx: await pay(stranger) })).toEqual({ error: 'bad_ref' });
  const old = await anna.empire_korl_intent({ p_kind: 'vip' });
  // At that time, it cost half as much.
  await city.atomic((call) => call.all`update payments set korl = korl / 2 where ref = ${old.ref}`);
  bank.chain.advance(3700);
  expect(await claim({ tx: await pay(old, 0.5), ref: old.ref })).toEqual({ late: true, reason: 'price_old' });
  await catchUp();
  const amount = String((parseEther(intent.amount) * 999n) / 1000n);
  const payer = bank.wallet.account.address.toLowerCase();
  const list = await refunds();
  expect(list[0]).toEqual({ payer, coin: 'KORL', amount, tx, reason: 'amount_mismatch' });
  expect(list.map((row) => (row as { reason: string }).reason)).toEqual([
    'amount_mismatch',
    'bad_ref',
    'price_old',
  ]);
  expect(await coinsOf(anna)).toBe(before);
});

test('overpayments are refunded, and reported to the operator once', async () => {
  const intent = await anna.empire_korl_intent({ p_kind: 'vip' });
  const tx = await pay(intent, 1.5);
  expect(await claim({ ref: intent.ref, tx })).toEqual({ ok: true, kind: 'vip' });
  const amount = String(parseEther(intent.amount) / 2n);
  expect(await refunds()).toMatchObject([{ amount, tx, reason: 'paid_too_much' }]);
  const warnings = vi.spyOn(console, 'warn').mockReturnValue();
  warnings.mockImplementationOnce(() => {
    throw new Error('killed');
  });
  await expect(newRefunds.runWithContext(bank.context)).rejects.toThrow('killed');
  for (const _ of [1, 2]) await newRefunds.runWithContext(bank.context);
  expect(warnings).toHaveBeenCalledTimes(2);
  expect(warnings).toHaveBeenLastCalledWith(expect.stringContaining(tx));
});

test('paying in two coins refunds one, to the player instead of the relay', async () => {
  const address = `0x${'a'.repeat(40)}`;
  const linked = { player: anna.id, address, is_korl: false, dollars: 0 };
  await city.atomic((call) => call.insert('wallets', [linked]));
  const intent = await anna.empire_korl_intent(pack);
  const { data, wei, to } = await anna.empire_pay_quote({ p_ref: intent.ref });
  expect(await claim({ tx: await pay(intent) })).toEqual({ ok: true });
  const sent = { to: to as Hex, data: data as Hex, value: BigInt(wei), gas: 300_000n };
  const relay = bank.chain.wallet();
  await bank.chain.node.fund(relay.account.address, parseEther('10'));
  const tx = await relay.sendTransaction(sent);
  expect(await claim({ tx })).toEqual({ late: true, reason: 'paid_twice' });
  expect(await refunds()).toMatchObject([{ coin: 'AVAX', amount: wei, tx }]);
  const warnings = vi.spyOn(console, 'warn').mockReturnValue();
  await newRefunds.runWithContext(bank.context);
  expect(warnings).toHaveBeenLastCalledWith(expect.stringContaining(`the city owes @Anna (${address})`));
});

test("a stranger's payment with the same reference doesn't block the player's", async () => {
  const intent = await anna.empire_korl_intent(pack);
  const stranger = bank.chain.wallet();
  await bank.chain.node.fund(stranger.account.address, parseEther('1'));
  const { cityPay } = bank.chain.contracts;
  const tiny = { address: cityPay, abi: CityPayAbi, functionName: 'payAvax', gas: 300_000n } as const;
  const tx = await stranger.writeContract({ ...tiny, args: [`0x${intent.ref}`], value: 1n });
  expect(await claim({ tx })).toEqual({ error: 'amount_mismatch' });
  expect(await claim({ ref: intent.ref, tx: await pay(intent) })).toEqual({ ok: true, kind: 'coins' });
  // Payments to wallets that the city never named need no refund.
  const refund = { to: bank.wallet.account.address, amount: '1000', ref: '12'.repeat(16) };
  expect(await claim({ tx: await pay(refund) })).toEqual({ error: 'bad_ref' });
  expect(await refunds()).toMatchObject([{ amount: '1', reason: 'amount_mismatch' }]);
});

test('payments of old pages to the previous contract still count', async () => {
  const { ref } = await anna.empire_korl_intent(pack);
  const { data, wei } = await anna.empire_pay_quote({ p_ref: ref });
  const to = bank.chain.contracts.oldCityPay;
  const tx = await bank.wallet.sendTransaction({ to, data: data as Hex, value: BigInt(wei), gas: 300_000n });
  expect(await claim({ tx })).toEqual({ ok: true });
  expect(await claim({ ref })).toEqual({ ok: true, kind: 'coins' });
});

test('other transactions are refused with a reason', async () => {
  const { ref } = await anna.empire_korl_intent(pack);
  const tx = await bank.wallet.sendTransaction({ to: bank.chain.contracts.treasury, value: 1n });
  expect(await claim({ ref, tx })).toEqual({ error: 'no_ref_in_tx' });
  expect(await claim({ ref, tx: toHex('?', { size: 32 }) })).toEqual({ error: 'pending' });
  expect(await claim({ ref: 'unknown' })).toEqual({ error: 'bad_ref' });
});

test('payments in real money need a recent market price', async () => {
  const attributes = {
    base_token_price_usd: '20',
    base_token_price_native_currency: '1',
    quote_token_price_usd: '0.5',
  };
  const pool = { data: { attributes, relationships: { base_token: { data: { id: 'avax_0xa' } } } } };
  const market = createServer((_, answer) => answer.end(JSON.stringify(pool)));
  await new Promise<void>((ready) => market.listen(0, ready));
  const { port } = market.address() as AddressInfo;
  const before = { ...city.settings };
  const real = { chainNetwork: 'mainnet', korlPool: '0x1', geckoTerminal: `http://localhost:${port}` };
  Object.assign(city.settings, real);
  await expect(anna.empire_korl_intent(pack)).rejects.toThrow('no_price');
  await marketPrices.runWithContext(bank.context);
  const { ref, amount } = await anna.empire_korl_intent(pack);
  expect(amount).toBe('4');
  expect(await anna.empire_pay_quote({ p_ref: ref })).toMatchObject({ usd: 2, avax: '0.1' });
  city.wait(0.2);
  await expect(anna.empire_korl_intent(pack)).rejects.toThrow('no_price');
  Object.assign(city.settings, before);
  market.close();
});
