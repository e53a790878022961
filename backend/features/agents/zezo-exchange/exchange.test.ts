import { parseEther } from 'viem';
import { expect, test } from 'vitest';
import { KorlAbi } from '../../../../contracts/abi.ts';
import type { TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { payAllDividends } from '../../../city/markets/companies.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { newNoticesOf } from '../../../testing/notices.ts';
import { tradingIn } from '../../../testing/zezo-exchange.ts';
import { updateOwnerOf } from '../../markets/tokens.ts';
import { shareTrading, treasurysPart, wakeExchange } from '../trading.ts';
import { exchangeWallet } from './city-wallets.ts';

const city = testCity();
const exchange = tradingIn(city);
const { investor, balance, round, pass, interfere } = exchange;

async function sharesOf(player: Caller, company = 'AIR') {
  return (await player.exchange_me()).holdings.find(({ code }) => code === company) ?? { n: 0, locked: 0 };
}

function empty(wallet: Awaited<ReturnType<typeof exchange.link>>, into: typeof wallet) {
  return wallet.writeContract({
    address: exchange.contracts.korlToken,
    abi: KorlAbi,
    functionName: 'transfer',
    args: [into.account.address, parseEther('10000')],
    gas: 300_000n,
  });
}

test('the city sells shares and takes them back, and players trade between its prices', async () => {
  const [ada, ben] = [await investor('@Ada'), await investor('@Ben')];
  await expect(ada.order('sell', 'AIR', 1, 50)).rejects.toThrow('not_enough_shares');
  await expect(ada.order('buy', 'AIR', 201, 50)).rejects.toThrow('max_shares');
  await expect(ada.order('buy', 'AIR', 1.5, 50)).rejects.toThrow('bad_order');
  await expect(ada.order('buy', 'GULLS', 1, 50)).rejects.toThrow('unknown_company');
  await ada.order('buy', 'AIR', 60, 55);
  await round();
  // Players can buy 50 new shares a day.
  expect(await sharesOf(ada)).toEqual({ code: 'AIR', n: 50, locked: 0 });
  expect(await balance(ada.wallet.account.address)).toBe(7500);
  expect(await balance(exchange.contracts.treasury)).toBe(100);

  const [rest] = (await ada.exchange_me()).orders;
  await expect(ben.exchange_order_cancel({ p_id: rest?.id ?? 0 })).rejects.toThrow('order_gone');
  await ada.exchange_order_cancel({ p_id: rest?.id ?? 0 });

  await ada.order('sell', 'AIR', 20, 48);
  await expect(ada.order('sell', 'AIR', 31, 48)).rejects.toThrow('not_enough_shares');
  await ben.order('buy', 'AIR', 10, 49);
  await round();
  expect([await sharesOf(ada), await sharesOf(ben)]).toMatchObject([{ n: 40, locked: 10 }, { n: 10 }]);
  expect(await balance(ada.wallet.account.address)).toBe(7500 + 480 * 0.95);

  await ben.order('sell', 'AIR', 10, 45);
  await round();
  expect(await sharesOf(ben)).toMatchObject({ n: 0 });
  expect(await balance(ben.wallet.account.address)).toBe(10_000 - 480 + 470 * 0.95);
  const { companies } = await city.guest.exchange_market();
  expect(companies[0]).toMatchObject({
    last: 47,
    holders: 1,
    float: 960,
    trades24h: 3,
    bid: 47,
    ask: 48,
    book: { asks: [[48, 10]] },
  });
  const news = await city.atomic(
    (call) => call.all`select text from notices where player = ${ben.id} order by id`,
  );
  expect(news).toEqual([
    { text: '📊 You have bought 10 AIR for 480 $KORL' },
    { text: '📊 You have sold 10 AIR for 446.5 $KORL' },
  ]);
});

test("many offers that can't be accepted don't stop others from trading", async () => {
  const [ada, ben, eve] = [await investor('@Ada'), await investor('@Ben'), await investor('@Eve')];
  await ben.order('buy', 'AIR', 5, 55);
  await eve.order('buy', 'AIR', 20, 55);
  await round();
  // Eve has already sold the city as many shares as it takes in a day.
  const back = { ref: '', company: 'AIR', price: 47, qty: 50, seller: eve.id, payer: '', payee: '' };
  await city.atomic((call) =>
    call.insert('share_trades', [{ ...back, outcome: 'paid', at: call.now, over_at: call.now }]),
  );
  for (let count = 0; count < 20; count++) await eve.order('sell', 'AIR', 1, 0.01);
  await ben.order('sell', 'AIR', 5, 48);
  await ada.order('buy', 'AIR', 5, 48);
  await round();
  expect(await sharesOf(ada)).toMatchObject({ n: 5 });
});

test("if the buyer's wallet is empty at the payment, the seller keeps the shares", async () => {
  const [ada, ben] = [await investor('@Ada'), await investor('@Ben')];
  await ada.order('buy', 'AIR', 10, 55);
  await round();
  await ada.order('sell', 'AIR', 10, 48);
  await ben.order('buy', 'AIR', 4, 48);
  interfere(async (send) => {
    await empty(ben.wallet, ada.wallet);
    return send();
  });
  await round();
  expect([await sharesOf(ada), await sharesOf(ben)]).toMatchObject([{ n: 10, locked: 10 }, { n: 0 }]);
  expect((await ben.exchange_me()).orders).toMatchObject([{ status: 'unpaid', filled: 0 }]);
  // Bids that the buyer can't pay aren't shown.
  await ben.order('buy', 'AIR', 4, 47.5);
  await round();
  expect((await city.guest.exchange_market()).companies[0]?.book.bids).toEqual([]);
  expect((await ben.exchange_me()).orders[0]).toMatchObject({ status: 'open', waits: true });
});

test('orders use the wallet that their player linked last', async () => {
  const [ada, ben] = [await investor('@Ada'), await investor('@Ben')];
  await ada.order('buy', 'AIR', 10, 55);
  await round();
  await ada.order('sell', 'AIR', 10, 48);
  const next = await exchange.link(ada);
  await city.atomic((call) => updateOwnerOf(call, ada.id));
  await ben.order('buy', 'AIR', 10, 48);
  await round();
  expect(await sharesOf(ben)).toMatchObject({ n: 10 });
  expect(await balance(next.account.address)).toBe(10_000 + 480 * 0.95);
});

test("an order continues with a wallet linked while its buyer couldn't pay", async () => {
  const [ada, ben, eve] = [await investor('@Ada'), await investor('@Ben'), await investor('@Eve')];
  await ada.order('buy', 'AIR', 10, 55);
  await round();
  await ada.order('sell', 'AIR', 10, 48);
  await ben.order('buy', 'AIR', 10, 48);
  interfere(async (send) => {
    await empty(ben.wallet, eve.wallet);
    await exchange.link(ada);
    await city.atomic((call) => updateOwnerOf(call, ada.id));
    return send();
  });
  await round();
  await eve.order('buy', 'AIR', 10, 48);
  await round();
  expect([await sharesOf(ben), await sharesOf(eve)]).toMatchObject([{ n: 0 }, { n: 10 }]);
});

test('a server killed around the payment delivers every share once', async () => {
  const [ada, ben] = [await investor('@Ada'), await investor('@Ben')];
  await ada.order('buy', 'AIR', 20, 55);
  await round();
  await ada.order('sell', 'AIR', 20, 48);
  await ben.order('buy', 'AIR', 20, 48);
  for (const isSent of [false, true]) {
    const restore = interfere(async (send) => {
      if (isSent) await send();
      throw new Error('killed');
    });
    await expect(round()).rejects.toThrow('killed');
    restore();
    expect(await sharesOf(ada)).toMatchObject({ n: 20, locked: 20 });
  }
  await round();
  await round();
  expect([await sharesOf(ada), await sharesOf(ben)]).toMatchObject([{ n: 0 }, { n: 20 }]);
  expect(await balance(ben.wallet.account.address)).toBe(10_000 - 960);
});

test('an agent trades by its rules until the limits or the budget end', async () => {
  // Starts long before midnight, as limits are per day.
  pass(26 - new Date().getUTCHours());
  const rules: TradingRule[] = [{ code: 'AIR', buy_below: 52, sell_above: 60, max_shares: 100 }];
  const ada = await investor('@Ada', 1000);
  const set = (p_rules: TradingRule[], p_budget = 1500, p_active = true) =>
    ada.exchange_agent_set({ p_active, p_rules: p_rules.map((each) => ({ ...each })), p_budget });
  const [rule] = rules as [TradingRule];
  await expect(set([{ ...rule, sell_above: 50 }])).rejects.toThrow('bad_rules');
  await expect(set([{ ...rule, max_shares: 1001 }])).rejects.toThrow('bad_rules');
  await set(rules);
  await round();
  // Her limit is 1,000 $KORL a day.
  expect(await sharesOf(ada)).toMatchObject({ n: 20 });
  pass(1);
  await round();
  await round();
  expect(await sharesOf(ada)).toMatchObject({ n: 20 });
  pass(24);
  await round();
  pass(24);
  await round();
  const { agent, orders } = await ada.exchange_me();
  expect(agent).toMatchObject({ active: true, spent: 1450, budget: 1500 });
  expect(agent.log[0]?.text).toContain('Your budget of 1,500 is spent');
  expect(orders.filter(({ status }) => status === 'open')).toMatchObject([
    { side: 'sell', price: 60, qty: 29, source: 'agent' },
  ]);
  const ben = await investor('@Ben');
  const dear = { day: '2099-01-01', company: 'AIR', per_share: 0, korl: 65 };
  await city.atomic((call) => call.insert('company_days', [dear]));
  await ben.order('buy', 'AIR', 29, 61);
  await round();
  expect([await sharesOf(ada), await sharesOf(ben)]).toMatchObject([{ n: 0 }, { n: 29 }]);
  // An invalid rule doesn't prevent stopping.
  await set([{ ...rule, sell_above: 50 }], 9000, false);
  expect((await ada.exchange_me()).orders.every(({ status }) => status !== 'open')).toBe(true);
});

test('players get one notice when their limits end, unless they renew them', async () => {
  const ada = await investor('@Ada');
  await exchange.context.chain.catchUp();
  pass(20 * 24);
  await exchange.setLimits(ada.wallet);
  await exchange.context.chain.catchUp();
  pass(29 * 24);
  expect(await newNoticesOf(city, ada)).toEqual([]);
  pass(25);
  expect(await newNoticesOf(city, ada)).toEqual([
    expect.stringContaining('Your limits at the Zezo Exchange have ended.'),
  ]);
  pass(24);
  expect(await newNoticesOf(city, ada)).toEqual([]);
});

test('two rules for one company buy no more of it than each of them allows', async () => {
  const ada = await investor('@Ada');
  const p_rules = [52, 51].map((buy_below) => ({ code: 'AIR', buy_below, sell_above: null, max_shares: 10 }));
  await ada.exchange_agent_set({ p_active: true, p_rules, p_budget: 5000 });
  await round();
  expect(await sharesOf(ada)).toMatchObject({ n: 10 });
});

test("with several servers trading, the city's wallet can still buy back all shares", async () => {
  const ada = await investor('@Ada');
  await round();
  const cityWallet = await exchangeWallet(exchange.context);
  await exchange.sendKorl(cityWallet, 1200);
  const other = { ...exchange.context, chain: { ...exchange.context.chain } };
  await ada.order('buy', 'AIR', 40, 55);
  await round();
  interfere(async (send) => {
    await ada.order('buy', 'AIR', 1, 55);
    await wakeExchange.run(other, { action: 'kick' });
    return send();
  });
  await treasurysPart.runWithContext(exchange.context);
  expect(await balance(exchange.contracts.treasury)).toBeGreaterThan(1200);
  const { n } = await sharesOf(ada);
  expect(await balance(cityWallet)).toBeGreaterThanOrEqual(n * 47);
});

test('the treasury gets its share even if trading starts at the same moment', async () => {
  await round();
  await exchange.sendKorl(await exchangeWallet(exchange.context), 1200);
  await Promise.all([
    shareTrading.runWithContext(exchange.context),
    treasurysPart.runWithContext(exchange.context),
  ]);
  expect(await balance(exchange.contracts.treasury)).toBeGreaterThanOrEqual(1200);
});

test('shares for $KORL bring the same dividends as those for coins', async () => {
  const ada = await investor('@Ada');
  await payAllDividends(city);
  await ada.order('buy', 'PORT', 50, 100);
  await round();
  for (const spent of [0, 700_000, 0]) {
    pass(24);
    await city.atomic((call) => call.charge(ada.id, spent, 'building'));
    await payAllDividends(city);
  }
  const port = (await ada.empire_companies_info()).find(({ code }) => code === 'PORT');
  // 3 % of 100,000 coins a day, for 1,000 shares bought with coins and 50 bought with $KORL.
  expect(port).toMatchObject({ mine: 0, sold: 0, pending: Math.floor((50 * 3000) / 1050) });
});
