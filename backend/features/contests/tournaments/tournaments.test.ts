import { type Hex, parseEther } from 'viem';
import { beforeEach, expect, test, vi } from 'vitest';
import { KorlAbi, TournamentsAbi } from '../../../../contracts/abi.ts';
import { countForRace } from '../../../city/contests/race.ts';
import type { ServerContext } from '../../../define.ts';
import { contextOn, testChain } from '../../../testing/chain.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { fillClan, found, traders } from '../../../testing/clans.ts';
import { enrich } from '../../../testing/land.ts';
import { waitForMonday } from '../../../testing/week.ts';
import { tournamentEnd } from './closing.ts';
import { bookEntry } from './entering.ts';
import { tournamentWeek } from './scoring.ts';
import { prizesOf } from './sharing.ts';

const city = testCity();
const gas = 400_000n;
const SATURDAY = 5 * 24 + 20;
let chain: Awaited<ReturnType<typeof testChain>>;
let context: ServerContext;

beforeEach(async () => {
  chain = await testChain();
  context = contextOn(chain, city);
  await waitForMonday(city, 1);
  const now = await city.atomic(async (call) => call.now.getTime());
  chain.advance((now - Date.now()) / 1000);
  await city.atomic(tournamentWeek.run);
});

/** Advances the clocks of the city and its chain. */
function pass(hours: number) {
  city.wait(hours);
  chain.advance(3600 * hours);
}

/** Creates a wallet with $KORL that the contract can use. */
async function fundedWallet() {
  const wallet = chain.wallet();
  const { korlToken, tournaments } = chain.contracts;
  await chain.node.fund(wallet.account.address, parseEther('1'));
  const korl = { address: korlToken, abi: KorlAbi, gas } as const;
  const all = parseEther('1000000');
  const sent = { functionName: 'transfer', args: [wallet.account.address, all] } as const;
  await chain.wallet(chain.operator).writeContract({ ...korl, ...sent });
  await wallet.writeContract({ ...korl, functionName: 'approve', args: [tournaments, all] });
  return wallet;
}

type Wallet = Awaited<ReturnType<typeof fundedWallet>>;

function balance({ account }: Wallet) {
  const korl = { address: chain.contracts.korlToken, abi: KorlAbi } as const;
  return context.chain.client.readContract({ ...korl, functionName: 'balanceOf', args: [account.address] });
}

function write(wallet: Wallet, functionName: 'enter' | 'refund', args: readonly unknown[]) {
  const contract = { address: chain.contracts.tournaments, abi: TournamentsAbi, gas } as const;
  return wallet.writeContract({ ...contract, functionName, args } as never);
}

type Intent = Awaited<ReturnType<Caller['tourney_intent']>>;

function enter(wallet: Wallet, { tid, wei, ref }: Intent, share = 1n) {
  return write(wallet, 'enter', [BigInt(tid), BigInt(wei) / share, `0x${ref}`]);
}

function book(tx: Hex | null, ref: string | null = null) {
  return bookEntry.run(context, { tx, ref });
}

async function idOf(kind: string) {
  const { list } = await city.guest.tourney_list();
  return list.find((tournament) => tournament.kind === kind)?.id ?? 0;
}

async function listed(player: Caller, id: number) {
  return (await player.tourney_list()).list.find((tournament) => tournament.id === id);
}

function grow({ id }: Caller, coins: number) {
  return city.atomic((call) => countForRace(call, id, { played: coins, invested: coins }));
}

async function toldTo({ id }: Caller) {
  const notices = await city.atomic(
    (call) => call.all<{ text: string }>`select text from notices where player = ${id} order by id desc`,
  );
  return notices[0]?.text;
}

test('a quoted entry still counts shortly after entries close', async () => {
  const [ada, ben] = await city.players('@Ada', '@Ben');
  const [quick, slow] = [await fundedWallet(), await fundedWallet()];
  const p_tid = await idOf('growth');
  pass(SATURDAY - 1.2);
  const [first, second] = [await ada.tourney_intent({ p_tid }), await ben.tourney_intent({ p_tid })];
  pass(0.5);
  expect(await book(await enter(quick, first))).toEqual({ ok: true });
  pass(1);
  expect(await book(await enter(slow, second))).toMatchObject({ reason: 'entries_closed' });
});

test('the best three share the pot, and invalid entries are refunded', async () => {
  const players = await city.players('@Ada', '@Ben', '@Cem', '@Dot', '@Eve', '@Fay');
  const [ada, ben, cem, , , fay] = players;
  const id = await idOf('growth');
  await grow(ada, 9000);
  const wallets: Wallet[] = [];
  const intents: Intent[] = [];
  for (const player of players.slice(0, 5)) {
    const wallet = await fundedWallet();
    const intent = await player.tourney_intent({ p_tid: id });
    // A second tab gets the same answer.
    expect(await player.tourney_intent({ p_tid: id })).toEqual(intent);
    expect(await player.tourney_intent({ p_tid: id, p_ref: intent.ref })).toEqual(intent);
    expect(await book(await enter(wallet, intent))).toEqual({ ok: true });
    expect(await book(null, intent.ref)).toEqual({ ok: true });
    await expect(player.tourney_intent({ p_tid: id })).rejects.toThrow('already_in');
    wallets.push(wallet);
    intents.push(intent);
  }
  // Others pay too little, without a known reference, with a second wallet, or too late.
  const intent = await fay.tourney_intent({ p_tid: id });
  const wrong = [
    await fundedWallet(),
    await fundedWallet(),
    await fundedWallet(),
    await fundedWallet(),
    await fundedWallet(),
  ] as const;
  const [small, strange, second, late, later] = wrong;
  expect(await book(await enter(small, intent, 2n))).toEqual({ error: 'underpaid' });
  expect(await book(await enter(strange, { ...intent, ref: 'ab'.repeat(16) }))).toEqual({
    error: 'no_intent',
  });
  expect(await book(await enter(second, intents[0] ?? intent))).toMatchObject({ reason: 'already_in' });
  expect(await book(null, 'cd'.repeat(16))).toEqual({ error: 'pending' });
  await grow(cem, 5000);
  pass(SATURDAY);
  await expect(fay.tourney_intent({ p_tid: id })).rejects.toThrow('entries_closed');
  expect(await book(await enter(late, intent))).toMatchObject({ late: true });
  // The race ends on Friday, but the tournament doesn't.
  await grow(ben, 20_000);
  expect((await listed(ben, id))?.top.map(({ name }) => name).slice(0, 2)).toEqual(['@Ben', '@Cem']);
  pass(24);

  const before = await Promise.all([...wallets, ...wrong].map(balance));
  const { pots } = context.chain;
  if (!pots) throw new Error('no pots');
  const { send } = pots;
  const sent: Hex[] = [];
  /** Kills the server before or after the contract has paid. */
  for (const isPaid of [false, true]) {
    Object.assign(pots, {
      async send(data: Hex) {
        sent.push(data);
        if (isPaid) await send(data);
        throw new Error('killed');
      },
    });
    const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
    await tournamentEnd.runWithContext(context);
    expect(complaint).toHaveBeenCalledOnce();
    complaint.mockRestore();
  }
  Object.assign(pots, { send });
  await tournamentEnd.runWithContext(context);
  await tournamentEnd.runWithContext(context);
  // The contract refuses to pay twice, so the server has checked the chain first.
  const data = sent[0] ?? '0x';
  const transaction = { account: pots.owner, to: chain.contracts.tournaments, data };
  await expect(context.chain.client.call(transaction)).rejects.toThrow();

  const after = await Promise.all([...wallets, ...wrong].map(balance));
  const got = after.map((korl, index) => korl - (before[index] ?? 0n));
  const stake = (BigInt(intent.wei) * 7n) / 10n;
  // Two players have grown. They get five eighths and three eighths of the pot.
  const pot = 5n * stake;
  expect(got.slice(0, 5)).toEqual([0n, pot - (pot * 3n) / 8n, (pot * 3n) / 8n, 0n, 0n]);
  expect(got.slice(5)).toEqual([stake / 2n, stake, stake, stake, 0n]);
  expect(await listed(ben, id)).toMatchObject({ status: 'paid', me: { result: { rank: 1 } } });
  expect(await toldTo(fay)).toContain('your part of the pot is back in your wallet');

  // A payment can still arrive weeks later.
  const own = await balance(later);
  await book(await enter(later, intent));
  pass(200);
  await tournamentEnd.runWithContext(context);
  expect(await balance(later)).toBe(own - BigInt(intent.wei) + stake);
});

test('with too few players, all get a partial refund', async () => {
  const [ada, ben] = await city.players('@Ada', '@Ben');
  const id = await idOf('growth');
  const wallet = await fundedWallet();
  const refund = wallet.account.address.toLowerCase();
  const intent = await ada.tourney_intent({ p_tid: id });
  // The page is closed before it can report the payment.
  await enter(wallet, intent);
  await context.chain.catchUp();
  expect(await listed(ada, id)).toMatchObject({ entries: 1, me: { score: 0 } });
  pass(7 * 24);
  expect(await listed(ada, id)).toMatchObject({ status: 'closing' });
  await tournamentEnd.runWithContext(context);
  expect(await listed(ada, id)).toMatchObject({ status: 'cancelled', refund });
  expect(await toldTo(ada)).toContain('The growth tournament had no winner.');
  expect((await listed(ben, id))?.refund).toBeUndefined();
  // There is no deadline.
  pass(100 * 24);
  expect(await listed(ada, id)).toMatchObject({ status: 'cancelled', refund });
  expect(await listed(ben, id)).toBeUndefined();
  const before = await balance(wallet);
  await write(wallet, 'refund', [BigInt(id)]);
  expect((await balance(wallet)) - before).toBe((BigInt(intent.wei) * 7n) / 10n);
  await context.chain.catchUp();
  expect((await listed(ada, id))?.refund).toBeUndefined();
});

test("coins saved before the entry aren't growth", async () => {
  const players = await city.players('@Ada', '@Ben');
  const [ada, ben] = players;
  const p_tid = await idOf('growth');
  await enrich(city, ben, 1_000_000);
  for (const player of players)
    await book(await enter(await fundedWallet(), await player.tourney_intent({ p_tid })));
  await enrich(city, ada, 1_000_000);
  for (const player of players) {
    await enrich(city, player, 100_000);
    await grow(player, 100_000);
  }
  expect((await listed(ada, p_tid))?.top).toMatchObject([{ score: 10 }, { score: 10 }]);
});

test("a new account's first shop doesn't count as enormous growth", async () => {
  const players = await city.players('@Ada', '@Ben');
  const [ada, ben] = players;
  const p_tid = await idOf('growth');
  await enrich(city, ada, 1_000_000);
  for (const player of players)
    await book(await enter(await fundedWallet(), await player.tourney_intent({ p_tid })));
  await grow(ada, 100_000);
  await grow(ben, 20_000);
  expect((await listed(ada, p_tid))?.top).toMatchObject([{ name: '@Ada' }, { name: '@Ben' }]);
});

test('members who join on the last day enter with the clan next week', async () => {
  const [ada, ben] = await traders(city, '@ada', '@ben');
  const p_clan = await found(ada, 'OAK', { p_open: false });
  const p_tid = await idOf('clan');
  pass(SATURDAY - 2);
  await ben.clan_join({ p_clan });
  await ada.clan_manage({ p_target: '@ben', p_action: 'accept' });
  await expect(ben.tourney_intent({ p_tid })).rejects.toThrow('clan_late');
  await expect(ada.tourney_intent({ p_tid })).rejects.toThrow('clan_too_small');
  expect(await ada.tourney_list()).toMatchObject({ clan_lacks: 6 });
  await fillClan(city, p_clan);
  expect(await ada.tourney_intent({ p_tid })).toMatchObject({ tid: p_tid });
});

test('parks only score likes of eligible players after the entry', async () => {
  const [ada, ben, cem] = await city.players('@Ada', '@Ben', '@Cem');
  const id = await idOf('park');
  // An empty park doesn't count.
  await ada.empire_park_set({ p_name: 'Wobble Hill', p_fee: 0 });
  expect(await ada.tourney_list()).toMatchObject({ lacks_park: true });
  await expect(ada.tourney_intent({ p_tid: id })).rejects.toThrow('park_first');
  await city.atomic((call) =>
    call.insert('park_items', [{ owner: ada.id, code: 'path', x: 23, y: 44, paid: 10 }]),
  );
  const like = (player: string, counts: boolean) =>
    city.atomic((call) =>
      call.insert('park_likes', [{ owner: ada.id, player, day: call.now, at: call.now, counts }]),
    );
  await like(ben.id, true);
  pass(24);
  await book(await enter(await fundedWallet(), await ada.tourney_intent({ p_tid: id })));
  pass(1);
  await like(ben.id, true);
  await like(cem.id, false);
  expect((await listed(ada, id))?.top).toMatchObject([{ name: '@Ada', score: 1 }]);
});

test('clans play for their points until Sunday evening, and share what they win', async () => {
  const players = await traders(city, '@ada', '@ben', '@cem', '@dot', '@eve', '@fay');
  const [ada, ben, cem, dot, eve, fay] = players;
  const id = await idOf('clan');
  await expect(ada.tourney_intent({ p_tid: id })).rejects.toThrow('no_clan');
  const oak = await found(ada, 'OAK');
  const elm = await found(dot, 'ELM');
  for (const player of [ben, cem]) await player.clan_join({ p_clan: oak });
  for (const player of [eve, fay]) await player.clan_join({ p_clan: elm });
  for (const clan of [oak, elm]) await fillClan(city, clan);
  const wallets: Wallet[] = [];
  for (const player of players) {
    const wallet = await fundedWallet();
    expect(await book(await enter(wallet, await player.tourney_intent({ p_tid: id })))).toEqual({ ok: true });
    wallets.push(wallet);
  }
  const fight = (player: Caller, clan: number, pts: number) =>
    city.atomic((call) =>
      call.insert('clan_attacks', [
        { at: call.now, player: player.id, clan, fight: 'wars', place: 1, pts, team_pct: 0 },
      ]),
    );
  await fight(ada, oak, 30);
  await fight(dot, elm, 20);
  pass(SATURDAY + 24);
  await fight(dot, elm, 500);
  const before = await balance(wallets[1] as Wallet);
  await tournamentEnd.runWithContext(context);
  const { top, pot, me } = (await listed(ben, id)) ?? {};
  expect(top).toEqual([
    { name: '[OAK] The OAK clan', score: 30, rank: 1, players: 3 },
    { name: '[ELM] The ELM clan', score: 20, rank: 2, players: 3 },
  ]);
  const won = Number((await balance(wallets[1] as Wallet)) - before) / 1e18;
  expect(won).toBeCloseTo(((pot ?? 0) * 5) / 8 / 3);
  expect(me?.result?.prize).toBeCloseTo(won);
});

test.each([
  [
    [3, 2, 1, 1],
    [50n, 30n, 20n, 0n],
  ],
  [
    [3, 2, 0, 0],
    [63n, 37n, 0n, 0n],
  ],
  [
    [3, 0, 0, 0],
    [100n, 0n, 0n, 0n],
  ],
])('scores of %o share a pot of 100 as %o', (scores, expected) => {
  const teams = scores.map((score, index) => ({
    name: '',
    score,
    entries: [{ wallet: String(index), stake: '25' } as never],
  }));
  const prizes = prizesOf(teams);
  expect(scores.map((_, index) => prizes.get(String(index)) ?? 0n)).toEqual(expected);
});
