import { type Hex, parseEther } from 'viem';
import { beforeEach, expect, test } from 'vitest';
import { KorlAbi, KorlSwapAbi } from '../../../contracts/abi.ts';
import { TRADE_RATE } from '../../../records/wallet/trading.ts';
import type { ServerContext } from '../../define.ts';
import { contextOn, testChain } from '../../testing/chain.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';
import { claimTrade } from './trading.ts';

const city = testCity();
let chain: Awaited<ReturnType<typeof testChain>>;
let context: ServerContext;
let anna: Caller;
let trader: ReturnType<typeof chain.wallet>;

beforeEach(async () => {
  [anna] = await city.players('@Anna');
  chain = await testChain();
  context = contextOn(chain, city);
  trader = chain.wallet();
  await chain.node.fund(trader.account.address, parseEther('10000'));
  const korl = { address: chain.contracts.korlToken, abi: KorlAbi };
  const exchange = { address: chain.contracts.korlSwap, abi: KorlSwapAbi };
  const keeper = chain.wallet(chain.operator);
  await keeper.writeContract({ ...exchange, functionName: 'setPrice', args: [parseEther('1000')] });
  const stock = [chain.contracts.korlSwap, parseEther('100000000')] as const;
  await keeper.writeContract({ ...korl, functionName: 'transfer', args: stock });
});

function link() {
  const wallet = { player: anna.id, address: trader.account.address.toLowerCase() };
  return city.atomic((call) =>
    call.insert('wallets', [
      { ...wallet, is_korl: false, dollars: 0, hold: 0, lockmult: 1, issued_at: call.now },
    ]),
  );
}

/** Buys $KORL for this many dollars. */
async function trade(dollars: number) {
  const price = await city.atomic(
    (call) => call.one<{ avax: number }>`select coin_price('AVAX', ${call.now})::float as avax`,
  );
  const value = parseEther(((dollars + 0.005) / (price?.avax ?? 1)).toFixed(12));
  const address = chain.contracts.korlSwap as Hex;
  const args = [trader.account.address, 0n] as const;
  return trader.writeContract({ address, abi: KorlSwapAbi, functionName: 'buy', args, value, gas: 300_000n });
}

test('a trade pays once, however it is reported, with bonuses for daily and weekly volume', async () => {
  await link();
  const { balance } = await anna.empire_me();
  const tx = await trade(4);
  const [claimed] = await Promise.all([claimTrade.run(context, { tx }), context.chain.catchUp()]);
  expect(claimed).toEqual({ coins: 4 * TRADE_RATE });
  expect(await claimTrade.run(context, { tx })).toEqual(claimed);

  for (const dollars of [2, 12]) await claimTrade.run(context, { tx: await trade(dollars) });
  const coins = 18 * TRADE_RATE + 2_500;
  expect(await anna.empire_trade_me()).toMatchObject({ today_usd: 18, week_usd: 18, week_coins: coins });
  expect((await anna.empire_me()).balance).toBe(balance + coins);
  expect((await anna.empire_wallstreet()).me?.all.bourseway).toBe(coins);
  expect(await wrongBalances(city)).toEqual([]);
});

test('play money traded back and forth stops bringing coins', async () => {
  await link();
  for (const dollars of [15, 15, 5_000]) await claimTrade.run(context, { tx: await trade(dollars) });
  const coins = 20 * TRADE_RATE + 2_500 + 5_000;
  expect(await anna.empire_trade_me()).toMatchObject({ today_usd: 5_030, week_coins: coins });
});

test('trades from before their wallet was linked never count', async () => {
  const tx = await trade(10);
  expect(await claimTrade.run(context, { tx })).toEqual({});
  await link();
  await context.chain.catchUp();
  expect(await claimTrade.run(context, { tx })).toEqual({});
  expect(await claimTrade.run(context, { tx: `0x${'12'.repeat(32)}` })).toEqual({ error: 'pending' });
});
