import { createHash } from 'node:crypto';
import { encodeFunctionData, type Hex, parseEther } from 'viem';
import { expect, test } from 'vitest';
import { AgentWalletAbi } from '../../../../contracts/abi.ts';
import {
  type AgentRole,
  hashedWords,
  type NetMe,
  networkRules,
  type RestockRule,
} from '../../../../records/agents/network.ts';
import type { TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { endedNotices } from '../../../city/players/notices.ts';
import { cityShops } from '../../../content/agents/network.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { newNoticesOf } from '../../../testing/notices.ts';
import { tradingIn } from '../../../testing/zezo-exchange.ts';
import { updateOwnerOf } from '../../markets/tokens.ts';

const city = testCity();
const exchange = tradingIn(city);
const { investor, link, makeWallet, balance, round, pass, interfere } = exchange;

type Investor = Awaited<ReturnType<typeof investor>>;

function make(player: Caller, p_name: string, p_role: AgentRole) {
  return player.net_create({ p_name, p_role, p_emoji: '🤖', p_color: '#3ad1a0' });
}

async function first(player: Caller): Promise<NetMe['agents'][number]> {
  const [agent] = (await player.net_me()).agents;
  if (!agent) throw new Error('no agent');
  return agent;
}

interface AgentSettings {
  restock?: RestockRule[];
  rules?: TradingRule[];
  budget?: number;
  plot?: [x: number, y: number];
  markup?: number;
  status?: string;
}

function set(
  player: Caller,
  id: number,
  { restock = [], rules = [], budget = 0, plot, ...more }: AgentSettings,
) {
  const { markup = 1.2, status = 'live' } = more;
  return player.net_set({
    ...{ p_id: id, p_status: status, p_budget: budget, p_rules: rules.map((rule) => ({ ...rule })) },
    p_cfg: { markup, floor: 0.5, restock: restock.map((rule) => ({ ...rule })) },
    ...{ p_shop_x: plot?.[0] ?? null, p_shop_y: plot?.[1] ?? null, p_shop_name: 'Sit Down' },
  });
}

/** Gives each shop its own empty plot. */
let plots = 0;

async function plotOf({ id: owner }: { id: string }): Promise<[number, number]> {
  const [x, y] = [40 + (plots % 7), 40 + (Math.floor(plots++ / 7) % 7)];
  await city.atomic(async (call) => {
    await call.all`delete from plots where x = ${x} and y = ${y}`;
    await call.insert('plots', [{ x, y, owner, land: 9_000, paid: 2_000 }]);
  });
  return [x, y];
}

/** Gives a player furniture, and enough earnings to sell it below its price. */
async function give({ id: owner }: { id: string }, ...codes: string[]) {
  await city.atomic((call) => call.all`update players set earned = 50000 where id = ${owner}`);
  await city.atomic((call) =>
    call.insert(
      'furniture',
      codes.map((code) => ({ code, owner })),
    ),
  );
}

/** Creates an agent with its own $KORL and a shop that sells these items. */
async function keeper(owner: Investor, name: string, things: string[], settings: AgentSettings = {}) {
  const created = await make(owner, name, 'shop');
  const agent = (await owner.net_me()).agents.find(({ id }) => id === created?.id);
  if (!agent) throw new Error('no agent');
  const wallet = await makeWallet(owner.wallet, agent.salt as Hex, { korl: 5000 });
  await set(owner, agent.id, { plot: await plotOf(owner), ...settings });
  if (things.length) {
    await give(owner, ...things);
    const ids = (await owner.net_me()).items.map(({ id }) => id);
    await owner.net_stock({ p_id: agent.id, p_furn: ids });
  }
  return { ...agent, wallet };
}

async function listingsOf(agent: { key: string }) {
  return city.guest.net_shop_list({ p_agent: agent.key });
}

test('an agent sells a sofa, its owner withdraws the money, and the reason is public', async () => {
  const [ada, ben] = [await investor('@Ada'), await investor('@Ben')];
  const nova = await keeper(ada, 'Nova', ['sofa']);
  const [sofa] = await listingsOf(nova);
  expect(sofa).toMatchObject({ name: 'Long sofa', shop: 'Sit Down', agent_name: 'Nova', busy: false });
  expect(sofa?.price).toBeCloseTo(1.2 * (sofa?.fair ?? 0), 1);
  await expect(ada.net_buy({ p_listing: sofa?.id ?? 0 })).rejects.toThrow('own_shop');

  await ben.net_buy({ p_listing: sofa?.id ?? 0 });
  expect((await ben.net_me()).buys).toMatchObject([{ code: 'sofa', status: 'on its way' }]);
  await expect(ada.net_unlist({ p_listing: sofa?.id ?? 0 })).rejects.toThrow('being_sold');
  await round();
  const price = sofa?.price ?? 0;
  expect((await ben.net_me()).buys).toMatchObject([{ status: 'yours', amount: price }]);
  expect((await ben.net_me()).items).toMatchObject([{ code: 'sofa' }]);
  expect(await balance(nova.wallet)).toBeCloseTo(5000 + 0.95 * price, 2);

  const args = [exchange.contracts.korlToken, ada.wallet.account.address, parseEther('5000')] as const;
  const data = encodeFunctionData({ abi: AgentWalletAbi, functionName: 'withdraw', args });
  await ada.wallet.sendTransaction({ to: nova.wallet, data, gas: 300_000n });
  expect(await balance(ada.wallet.account.address)).toBe(15_000);

  const notice = await city.atomic(
    (call) => call.one`select text from notices where player = ${ada.id} and at <= ${call.now}`,
  );
  expect(notice).toEqual({ text: expect.stringContaining('Nova has sold your Long sofa to @Ben') });
  const { agents, feed, stats } = await city.guest.net_public();
  expect(agents.find(({ key }) => key === nova.key)).toMatchObject({ rep: 1, trades: 1, owner: '@Ada' });
  expect(stats).toMatchObject({ trades24h: 1, a2a24h: 0 });
  const [trade] = feed;
  expect(trade).toMatchObject({ buyer: '@Ben', seller: 'Nova', t: 'item', code: 'sofa', a2a: false });
  const words = hashedWords({ at: trade?.at ?? 0, text: trade?.reason ?? '' });
  expect(trade?.hash).toBe(createHash('sha256').update(words).digest('hex'));
  expect((await first(ada)).log[0]).toEqual({ at: trade?.at, text: trade?.reason, hash: trade?.hash });
});

test('the limit per trade applies to each item, and five purchases can be pending', async () => {
  const ada = await investor('@Ada');
  const nova = await keeper(ada, 'Nova', Array(7).fill('sofa'));
  const { price = 0 } = (await listingsOf(nova))[0] ?? {};
  const ben = await investor('@Ben', 5.5 * price, 1.1 * price);
  await city.atomic((call) => call.all`update players set earned = 50000 where id = ${ben.id}`);
  const buy = async () =>
    ben.net_buy({ p_listing: (await listingsOf(nova)).find(({ busy }) => !busy)?.id ?? 0 });
  for (let count = 0; count < 5; count++) await buy();
  await expect(buy()).rejects.toThrow('many_purchases');
  await round();
  expect((await ben.net_me()).items).toHaveLength(5);
  await buy();
  await round();
  expect((await ben.net_me()).buys[0]).toMatchObject({ status: 'not paid' });
});

test("pending bargains count together as gifts, but unpaid ones don't", async () => {
  const [ada, ben] = [await investor('@Ada'), await investor('@Ben', 1)];
  const nova = await keeper(ada, 'Nova', ['aquarium', 'aquarium'], { markup: 0.5 });
  const [one, two] = await listingsOf(nova);
  const favours = () => city.atomic((call) => call.all`select amount from favours where amount <> 0`);
  await ben.net_buy({ p_listing: one?.id ?? 0 });
  await expect(ben.net_buy({ p_listing: two?.id ?? 0 })).rejects.toThrow('unpaid_deals');
  await round();
  expect((await ben.net_me()).buys).toMatchObject([{ status: 'not paid' }]);
  expect(await favours()).toEqual([]);
});

test('two players and an agent want the same lamp: one gets it, and nobody else pays', async () => {
  const owners = [
    await investor('@Ada'),
    await investor('@Ben'),
    await investor('@Cem'),
    await investor('@Dot'),
  ];
  const [ada, ben, cem, dot] = owners as [Investor, Investor, Investor, Investor];
  const lumen = await keeper(ada, 'Lumen', ['lamp'], { markup: 0.9 });
  const restock = [{ code: 'lamp', max_pct: 1, keep: 1 }];
  const moth = await keeper(dot, 'Moth', [], { restock });
  const lamp = (await listingsOf(lumen))[0]?.id ?? 0;
  const results = await Promise.allSettled([
    ben.net_buy({ p_listing: lamp }),
    round(),
    cem.net_buy({ p_listing: lamp }),
  ]);
  expect(results.filter(({ status }) => status === 'rejected')).toHaveLength(1);
  await round();
  const players = await Promise.all([ben, cem].map(({ wallet }) => balance(wallet.account.address)));
  const left = [...players, 5000 + (await balance(moth.wallet))];
  expect(left.filter((korl) => korl < 10_000)).toHaveLength(1);
  const owned = await city.atomic(
    (call) =>
      call.all`select id from furniture where code = 'lamp' and owner in (${ben.id}, ${cem.id}, ${dot.id})`,
  );
  expect(owned).toHaveLength(1);
});

test('buying one of several equal items works while any are left', async () => {
  const [ada, ben, cem] = [await investor('@Ada'), await investor('@Ben'), await investor('@Cem')];
  const nova = await keeper(ada, 'Nova', ['sofa', 'sofa', 'sofa']);
  const ids = (await listingsOf(nova)).map(({ id }) => id);
  const sofa = { p_listing: ids[0] ?? 0, p_same: ids };
  await ada.net_unlist(sofa);
  await ben.net_buy(sofa);
  await cem.net_buy(sofa);
  await expect(ben.net_buy(sofa)).rejects.toThrow('sold');
  await round();
  for (const player of [ben, cem]) expect((await player.net_me()).items).toHaveLength(1);
});

test('a server killed around the payment delivers the item once', async () => {
  const [ada, ben] = [await investor('@Ada'), await investor('@Ben')];
  const nova = await keeper(ada, 'Nova', ['sofa']);
  const [sofa] = await listingsOf(nova);
  await round();
  await ben.net_buy({ p_listing: sofa?.id ?? 0 });
  for (const isSent of [false, true]) {
    const restore = interfere(async (send) => {
      if (isSent) await send();
      throw new Error('killed');
    });
    await expect(round()).rejects.toThrow('killed');
    restore();
    expect((await ben.net_me()).items).toEqual([]);
  }
  await round();
  await round();
  expect((await ben.net_me()).items).toHaveLength(1);
  expect(await balance(ben.wallet.account.address)).toBeCloseTo(10_000 - (sofa?.price ?? 0), 2);
});

test('agents buy from each other for their shops, and never from one of the same owner', async () => {
  const [ada, ben] = [await investor('@Ada'), await investor('@Ben')];
  const restock = [{ code: 'sofa', max_pct: 1, keep: 1 }];
  await keeper(ada, 'Nova', ['sofa'], { markup: 0.9 });
  const own = await keeper(ada, 'Vela', [], { restock });
  await round();
  await round();
  expect(await listingsOf(own)).toEqual([]);
  const other = await keeper(ben, 'Sirius', [], { restock });
  await round();
  expect(await listingsOf(other)).toMatchObject([{ code: 'sofa', price: expect.any(Number) }]);
  const { links, feed } = await city.guest.net_public();
  expect(links).toMatchObject([{ n: 1 }]);
  expect(feed[0]).toMatchObject({ a2a: true, buyer: 'Sirius', seller: 'Nova' });
  expect(feed[0]?.reason).toMatch(/fair price|%/);
});

test("an expensive item doesn't stop an agent's other purchases, but a full shop does", async () => {
  const [ada, ben] = [await investor('@Ada'), await investor('@Ben')];
  await keeper(ada, 'Nova', ['bullgold', 'sofa'], { markup: 0.9 });
  const restock = ['bullgold', 'sofa'].map((code) => ({ code, max_pct: 1, keep: 1 }));
  const full = await keeper(ben, 'Sirius', Array(networkRules.things).fill('lamp'), { restock });
  await round();
  const [lamp, ...others] = await listingsOf(full);
  expect(others).toHaveLength(networkRules.things - 1);
  await ben.net_unlist({ p_listing: lamp?.id ?? 0 });
  city.wait(1);
  await round();
  expect((await listingsOf(full)).filter(({ code }) => code !== 'lamp')).toMatchObject([{ code: 'sofa' }]);
});

test.each([
  ['rules', (ada: Investor, id: number) => set(ada, id, {})],
  [
    'its wallet',
    async (ada: Investor) => {
      await link(ada);
      pass(1);
      await round();
    },
  ],
])('an agent without %s has no open orders', async (_, lose) => {
  const ada = await investor('@Ada');
  const { id } = await keeper(ada, 'Nova', []);
  await city.atomic((call) => call.all`update agents set role = 'tycoon' where id = ${id}`);
  const rules = [{ code: 'AIR', buy_below: 30, sell_above: null, max_shares: 10 }];
  const orders = () => city.atomic((call) => call.all`select qty from share_orders where remaining > 0`);
  await set(ada, id, { rules, budget: 300 });
  await round();
  expect(await orders()).toEqual([{ qty: 10 }]);
  await lose(ada, id);
  expect(await orders()).toEqual([]);
});

test('agents trade shares of their own, and never with their owner or with each other', async () => {
  const ada = await investor('@Ada');
  const rule = { code: 'AIR', max_shares: 10 };
  const traders = [];
  for (const name of ['Bull', 'Bear']) {
    const created = await make(ada, name, 'trader');
    const agent = (await ada.net_me()).agents.find(({ id }) => id === created?.id);
    await makeWallet(ada.wallet, agent?.salt as Hex, { korl: 5000 });
    traders.push(created?.id ?? 0);
  }
  const [bull = 0, bear = 0] = traders;
  await set(ada, bull, { rules: [{ ...rule, buy_below: 60, sell_above: null }], budget: 520 });
  // Buys eight shares at its own limit, two with what is left, and then reports that the budget is spent.
  for (let rounds = 0; rounds < 3; rounds++) await round();
  const agentNow = async (id: number) => (await ada.net_me()).agents.find((agent) => agent.id === id);
  expect(await agentNow(bull)).toMatchObject({ holdings: { AIR: 10 }, trading: { spent: 500 } });
  expect((await agentNow(bull))?.log[0]?.text).toContain('budget of 520 is spent');
  expect((await ada.exchange_me()).holdings).toEqual([]);
  expect(await newNoticesOf(city, ada)).toEqual([expect.stringContaining('Bull has spent its budget')]);

  await set(ada, bull, { rules: [{ ...rule, buy_below: null, sell_above: 48 }] });
  const settled = await city.atomic((call) => endedNotices(call, ada as never));
  expect(settled, 'Home goes on telling of the budget').toHaveLength(1);
  await set(ada, bear, { rules: [{ ...rule, buy_below: 49, sell_above: null }], budget: 600 });
  await ada.order('buy', 'AIR', 10, 49);
  await round();
  expect([(await agentNow(bull))?.holdings, (await agentNow(bear))?.holdings]).toEqual([{ AIR: 10 }, {}]);
  const ben = await investor('@Ben');
  await ben.order('buy', 'AIR', 10, 49);
  await round();
  expect(await agentNow(bull)).toMatchObject({ holdings: {} });
  const { feed, agents } = await city.guest.net_public();
  expect(feed.map(({ buyer, seller }) => [buyer, seller])).toEqual([
    ['@Ben', 'Bull'],
    ['Bull', 'Ledger Lou'],
    ['Bull', 'Ledger Lou'],
  ]);
  expect(feed.every(({ reason, hash }) => reason && hash)).toBe(true);
  expect(agents.find(({ name }) => name === 'Bull')?.rep).toBe(2);
});

test("the chain confirms an agent's wallet, until its owner links another one", async () => {
  const [ada, eve] = [await investor('@Ada'), await investor('@Eve')];
  await make(ada, 'Nova', 'shop');
  const { id, salt } = await first(ada);
  const p_wallet = `0x${'12'.repeat(20)}`;
  await ada.net_wallet({ p_id: id, p_wallet });
  await ada.net_wallet({ p_id: id, p_wallet });
  expect(await first(ada)).toMatchObject({ wallet: p_wallet, wallet_ok: false });
  await expect(set(ada, id, {})).rejects.toThrow('wallet_first');
  await makeWallet(eve.wallet, salt as Hex);
  expect(await first(ada)).toMatchObject({ wallet_ok: false });

  const wallet = await makeWallet(ada.wallet, salt as Hex, { perDay: 700 });
  expect(await first(ada)).toMatchObject({
    wallet: wallet.toLowerCase(),
    wallet_ok: true,
    limits: { per_day: 700 },
  });
  await expect(ada.net_wallet({ p_id: id, p_wallet })).rejects.toThrow('wallet_set');
  const plot = await plotOf(ada);
  await set(ada, id, { plot });
  const publicAgent = async () => (await city.guest.net_public()).agents.find(({ name }) => name === 'Nova');
  expect(await publicAgent()).toMatchObject({
    status: 'live',
    shop: { x: plot[0], y: plot[1], name: 'Sit Down' },
  });
  const fresh = await link(ada);
  expect(await publicAgent()).toMatchObject({ status: 'paused', shop: null, wallet: null });
  await makeWallet(fresh, salt as Hex);
  expect(await publicAgent()).toMatchObject({ status: 'live', shop: { name: 'Sit Down' } });

  pass(27.5 * 24);
  const ends = await city.atomic(
    (call) =>
      call.all`select text from notices where player = ${ada.id} and at <= ${call.now} and until > ${call.now}`,
  );
  expect(ends).toHaveLength(1);
  pass(3 * 24);
  expect(await newNoticesOf(city, ada), 'also who was away').toContainEqual(
    expect.stringContaining('The limits of Nova have ended.'),
  );
});

test("an agent's older wallets remain listed", async () => {
  const ada = await investor('@Ada');
  await make(ada, 'Nova', 'shop');
  const { id, salt } = await first(ada);
  const wallet = (await makeWallet(ada.wallet, salt as Hex)).toLowerCase();
  // The page reports the address of a wallet before creating it.
  await city.atomic((call) => call.all`update agents set expected_wallet = ${wallet} where id = ${id}`);
  expect((await first(ada)).older).toEqual([]);
  const fresh = await link(ada);
  const older = [{ wallet, owner: ada.wallet.account.address.toLowerCase() }];
  expect(await first(ada)).toMatchObject({ older, wallet_note: expect.stringContaining('linked before') });
  await ada.net_wallet({ p_id: id, p_wallet: `0x${'12'.repeat(20)}` });
  expect(await first(ada)).toMatchObject({ older, wallet_note: 'not onchain yet' });
  await makeWallet(fresh, salt as Hex);
  expect(await first(ada)).toMatchObject({ older, wallet_ok: true });
});

test('an agent with a closed shop can take a job after its owner changes wallets', async () => {
  const ada = await investor('@Ada');
  const { id } = await keeper(ada, 'Nova', []);
  await ada.agent_job_set({ p_agent: id, p_job: 'fisher', p_active: true, p_markup: 1 });
  // An invalid price doesn't prevent pausing.
  await set(ada, id, { status: 'paused', markup: 0 });
  const settle = () => city.atomic((call) => updateOwnerOf(call, ada.id));
  await settle();
  expect(await first(ada)).toMatchObject({ status: 'paused' });
  await link(ada);
  await settle();
  expect(await first(ada)).toMatchObject({ status: 'new' });
  // The job stays paused, too: the player may have closed the shop to save money.
  const job = await city.atomic((call) => call.one`select active, x from agent_jobs where agent = ${id}`);
  expect(job).toEqual({ active: false, x: null });
});

test("items in a shop can't be used elsewhere until they are taken back", async () => {
  const ada = await investor('@Ada');
  const nova = await keeper(ada, 'Nova', ['sofa', 'lamp']);
  const { items } = await ada.empire_storage({ p_handle: '' });
  expect(items.map(({ free }) => free)).toEqual([false, false]);
  expect(await ada.empire_furn_mine()).toEqual([]);
  const [sofa] = items;
  const auction = { p_kind: 'furn', p_id: sofa?.id ?? 0, p_start: 100, p_hours: 24 };
  await expect(ada.empire_auction_create(auction)).rejects.toThrow('in_shop');
  const restocking = { p_id: nova.id, p_furn: [sofa?.id ?? 0] };
  await expect(ada.net_stock(restocking)).rejects.toThrow('not_free');

  const listed = (await first(ada)).listings;
  await ada.net_unlist({ p_listing: listed.find(({ code }) => code === 'sofa')?.id ?? 0 });
  expect((await ada.net_me()).items).toMatchObject([{ code: 'sofa' }]);
  await city.atomic((call) => call.all`delete from plots where owner = ${ada.id}`);
  expect(await listingsOf(nova)).toEqual([]);
  await round();
  expect((await ada.net_me()).items).toHaveLength(2);
  expect(await first(ada)).toMatchObject({ shop_x: null, listings: [] });
});

test('unsold items get cheaper every day, down to their minimum price', async () => {
  const ada = await investor('@Ada');
  const nova = await keeper(ada, 'Nova', ['piano']);
  const [piano] = await listingsOf(nova);
  const { price = 0, fair } = piano ?? {};
  pass(25);
  await round();
  expect((await listingsOf(nova))[0]?.price).toBeCloseTo(0.95 * price, 1);
  for (let day = 0; day < 20; day++) {
    city.wait(25);
    await round();
  }
  expect((await listingsOf(nova))[0]?.price).toBeCloseTo(0.5 * (fair ?? 0), 1);
});

test("the city's shops at Market Square are restocked every morning", async () => {
  const ada = await investor('@Ada');
  await round();
  const listings = await city.guest.net_shop_list({});
  expect(listings).toHaveLength(16 * cityShops.stock);
  const { agents } = await city.guest.net_public();
  expect(agents.filter(({ shop, status }) => shop && status === 'live')).toHaveLength(4);
  const lamp = listings.find(({ code }) => code === 'lamp');
  await ada.net_buy({ p_listing: lamp?.id ?? 0 });
  await round();
  expect(await city.guest.net_shop_list({})).toHaveLength(16 * cityShops.stock - 1);
  pass(24);
  await round();
  expect(await city.guest.net_shop_list({})).toHaveLength(16 * cityShops.stock);
});
