import { type Hex, parseEther } from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { beforeEach, expect, test, vi } from 'vitest';
import { PrizeVaultAbi } from '../../../contracts/abi.ts';
import { prizeRules } from '../../../records/contests/prizes.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import type { ServerContext } from '../../define.ts';
import { contextOn, testChain } from '../../testing/chain.ts';
import { testCity } from '../../testing/city.ts';
import { invest, setPrice } from '../../testing/clans.ts';
import { havePlayed } from '../../testing/homes.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { waitForMonday } from '../../testing/week.ts';
import { closeRounds } from './closing-bell.ts';
import { prizeVault } from './prize-vault.ts';

const city = testCity();
const AVAX = parseEther('1');
const SATURDAY = 5 * 24 + 13;
let chain: Awaited<ReturnType<typeof testChain>>;
let context: ServerContext;

beforeEach(async () => {
  chain = await testChain();
  context = contextOn(chain, city);
});

/** Advances the clocks of the city and its chain. */
async function pass(hours: number) {
  city.wait(hours);
  chain.advance(3600 * hours);
}

async function toMonday(hours = 0) {
  const before = await city.atomic(async (call) => call.now.getTime());
  await waitForMonday(city, hours);
  const after = await city.atomic(async (call) => call.now.getTime());
  chain.advance(Math.round((after - before) / 1000));
}

async function runPrizes() {
  await closeRounds(city);
  await prizeVault.runWithContext(context);
}

/** Creates a player with a prize wallet, who has played on enough days. */
async function runner(
  handle: string,
  { kind = 'x', daysHere = 30, days = 8, key = generatePrivateKey() as Hex | null } = {},
) {
  const id = await city.atomic(async (call) => {
    const since = new Date(call.now.getTime() - daysHere * 86_400_000);
    const player = await call.one<{ id: string }>`with joined as (
        insert into accounts (kind, created_at) values (${kind}, ${since}) returning id
      ) insert into players (handle, account, created_at) select ${handle}, id, ${since} from joined returning id`;
    await havePlayed(call, player?.id ?? '', days);
    if (key)
      await call.all`insert into prize_wallets values
        (${player?.id}, ${privateKeyToAccount(key).address.toLowerCase()}, ${since})`;
    return player?.id ?? '';
  });
  return { id, handle, key: key ?? generatePrivateKey() };
}

function run(points: [{ id: string }, number][]) {
  return city.atomic(async (call) => {
    const week = dateOf(startOfWeek(call.now));
    await call.insert(
      'race',
      points.map(([{ id }, progress]) => ({ week, player: id, progress, worth: 0, worth_before: 0 })),
    );
  });
}

function weeks() {
  return city.atomic(
    (call) => call.all<{
      week_start: string;
      status: string;
      chain_week: number;
      winners: { handle: string; amount_wei: string }[];
    }>`
      select * from page.prize_weeks order by week_start`,
  );
}

function prizeOf({ id }: { id: string }) {
  return city.atomic(
    (call) => call.all<{ chain_week: number; salt: Hex }>`select chain_week, salt from prizes
      join race_rounds on race_rounds.id = round where player = ${id} order by week`,
  );
}

/** Claims a prize. Gives the wallet AVAX for the fee first. */
async function claim(key: Hex, prize: { chain_week: number; salt: Hex } | undefined) {
  const wallet = chain.wallet(key);
  await chain.node.fund(wallet.account.address, AVAX);
  const before = await wallet.getBalance({ address: wallet.account.address });
  const args = [BigInt(prize?.chain_week ?? 0), prize?.salt ?? '0x'] as const;
  const contract = {
    address: context.settings.prizeVault as Hex,
    abi: PrizeVaultAbi,
    functionName: 'claim',
  } as const;
  await wallet.simulateContract({ ...contract, args, account: wallet.account });
  const hash = await wallet.writeContract({ ...contract, args, gas: 300_000n });
  const { gasUsed, effectiveGasPrice } = await wallet.getTransactionReceipt({ hash });
  return (
    (await wallet.getBalance({ address: wallet.account.address })) - before + gasUsed * effectiveGasPrice
  );
}

function inVault() {
  return context.chain.client.getBalance({ address: context.settings.prizeVault as Hex });
}

test('players are told the shares of the prizes that the city pays', async () => {
  expect(await city.atomic((call) => call.one`select * from prize_rules`)).toMatchObject(prizeRules);
});

test('over three weeks, the best three eligible players get their shares of the pot', async () => {
  await toMonday();
  const ada = await runner('@ada');
  const ben = await runner('@ben');
  const cem = await runner('@cem');
  const dot = await runner('@dot');
  const noWallet = await runner('@eve', { key: null });
  const tooNew = await runner('@new', { daysHere: 1 });
  const byMail = await runner('@mail', { kind: 'email' });
  const spare = await runner('@spare', { days: 2 });
  await runPrizes();
  expect(await inVault()).toBe(10n * AVAX);

  await run([
    [noWallet, 600],
    [tooNew, 590],
    [byMail, 580],
    [spare, 570],
    [ada, 400],
    [ben, 300],
    [cem, 200],
    [dot, 100],
  ]);
  await pass(4 * 24 + 23);
  await runPrizes();
  await runPrizes();
  const [first] = await weeks();
  expect(first).toMatchObject({ status: 'settled', chain_week: 1 });
  expect(first?.winners).toEqual([
    { handle: '@ada', role: '1st empire', amount_wei: String(3n * AVAX) },
    { handle: '@ben', role: '2nd empire', amount_wei: String(2n * AVAX) },
    { handle: '@cem', role: '3rd empire', amount_wei: String(AVAX) },
  ]);
  const [prize] = await prizeOf(ada);
  await expect(claim(ada.key, prize)).rejects.toThrow('TooEarly');
  await pass(14);
  await expect(claim(ben.key, prize)).rejects.toThrow('NoPrize');
  expect(await claim(ada.key, prize)).toBe(3n * AVAX);
  await expect(claim(ada.key, prize)).rejects.toThrow('NoPrize');

  // The server is down on Monday. 4 of the last 10 AVAX had no winner.
  await toMonday(30);
  await runPrizes();
  await run([[ada, 10]]);
  await toMonday(1);
  await runPrizes();
  const [, second] = await weeks();
  expect(second?.winners).toEqual([
    { handle: '@ada', role: '1st empire', amount_wei: String((14n * AVAX * 3n) / 10n) },
  ]);
  expect(await inVault()).toBe(27n * AVAX);

  // After 30 days, the 3 AVAX that two winners haven't claimed are back in the pot.
  await pass(31 * 24);
  await runPrizes();
  const [late] = await prizeOf(ben);
  await expect(claim(ben.key, late)).rejects.toThrow('ClaimExpired');
  const gathered = await context.chain.client.call({
    to: context.settings.prizeVault as Hex,
    data: '0x3e763371',
  });
  expect(BigInt(gathered.data ?? 0)).toBeGreaterThanOrEqual(3n * AVAX);
});

test('winners only get AVAX, and notices of it, if the vault has money', async () => {
  const ada = await runner('@ada');
  const { vault } = context.chain;
  Object.assign(vault ?? {}, { weekly: undefined });
  /** Lets Ada win a week. If there is a vault, it is filled before that week. */
  async function win(closeWeek: () => Promise<void>) {
    await toMonday();
    await closeWeek();
    await run([[ada, 10]]);
    await pass(4 * 24 + 23);
    await closeWeek();
    await pass(14);
    return newNoticesOf(city, ada);
  }
  const place = '🏁 The race is over: you finished #1 of 1.';
  expect(await win(() => closeRounds(city))).toEqual([place]);
  // The vault is added over the weekend.
  await runPrizes();
  expect(await win(runPrizes)).toEqual([place]);
  await vault?.send('0x', 10n * AVAX);
  expect(await win(runPrizes)).toEqual([
    '🏆 Your AVAX prize is ready to claim',
    '🏆 You won a weekly AVAX prize',
    place,
  ]);
  expect((await weeks()).map(({ winners }) => winners.map(({ amount_wei }) => amount_wei))).toEqual([
    [],
    [],
    [String(3n * AVAX)],
  ]);
});

test('a server killed while settling continues afterwards', async () => {
  await toMonday();
  const ada = await runner('@ada');
  const { vault } = context.chain;
  if (!vault) throw new Error('no vault');
  const { send } = vault;
  /** Fails before or after the vault has processed a transaction. */
  async function dying(when: 'before' | 'after') {
    const dies = vi.fn(async (data: Hex, value?: bigint) => {
      if (when === 'after') await send(data, value);
      throw new Error('killed');
    });
    Object.assign(vault ?? {}, { send: dies });
    await closeRounds(city);
    await expect(prizeVault.runWithContext(context)).rejects.toThrow('killed');
    Object.assign(vault ?? {}, { send });
  }
  // It fails before paying in, after paying in, and after opening the week.
  for (const when of ['before', 'after', 'after'] as const) await dying(when);
  await runPrizes();
  expect(await inVault()).toBe(10n * AVAX);
  await run([[ada, 10]]);
  await pass(SATURDAY);
  for (const when of ['before', 'after'] as const) await dying(when);
  await runPrizes();
  const [week] = await weeks();
  expect(week).toMatchObject({ status: 'settled', chain_week: 1 });
  const [prize] = await prizeOf(ada);
  await pass(1);
  expect(await claim(ada.key, prize)).toBe(3n * AVAX);
});

test('the members of the best clan share its part, on top of what they win themselves', async () => {
  await toMonday();
  const members = [await runner('@ada'), await runner('@ben')] as const;
  const [ada, ben] = members;
  await runPrizes();
  await city.atomic(async (call) => {
    await call.all`insert into clans (id, name, tag, logo, created_at) values (900, 'Oak', 'OAK', '{}', ${call.now})`;
    await call.all`update players set clan = 900 where id = any(${members.map(({ id }) => id)})`;
  });
  await setPrice(city, 'BTC', 100);
  await invest(city, ben, 'BTC', 10_000);
  await run([[ada, 100]]);
  await pass(SATURDAY + 1);
  await runPrizes();
  const [week] = await weeks();
  expect(week?.winners).toEqual([
    { handle: '@ada', role: '1st empire · Best clan', amount_wei: String(5n * AVAX) },
    { handle: '@ben', role: 'Best clan', amount_wei: String(2n * AVAX) },
  ]);
  await pass(1);
  for (const [index, { key }] of members.entries()) {
    const [prize] = await prizeOf(members[index] ?? ada);
    expect(await claim(key, prize)).toBe(BigInt(5 - 3 * index) * AVAX);
    await expect(claim(key, prize)).rejects.toThrow('NoPrize');
  }
});

test('a restored backup pays the winners that the vault knows', async () => {
  await toMonday();
  const ada = await runner('@ada');
  await runPrizes();
  await run([[ada, 400]]);
  await pass(4 * 24 + 23);
  await runPrizes();
  await city.atomic(async (call) => {
    await call.all`delete from prizes`;
    await call.all`delete from clan_weeks`;
    await call.all`update race_rounds set closed_at = null, settled_at = null, chain_week = null, filled_to = null`;
    const { chainId: chain } = context.settings;
    await call.insert('race_rounds', [
      { week: '2020-01-06', closed_at: call.now, settled_at: call.now, chain, chain_week: 0 },
    ]);
  });
  await runPrizes();
  await pass(14);
  const [prize] = await prizeOf(ada);
  expect((await weeks())[1]).toMatchObject({ winners: [{ handle: '@ada', amount_wei: String(3n * AVAX) }] });
  expect(await claim(ada.key, prize)).toBe(3n * AVAX);
  expect(await inVault()).toBe(7n * AVAX);
});

test("after a change of chains, each week's pot is still paid once", async () => {
  await toMonday();
  const ada = await runner('@ada');
  for (let week = 1; week <= 3; week++) {
    await runPrizes();
    await run([[ada, 100]]);
    await pass(SATURDAY);
    await runPrizes();
    await toMonday();
  }
  await runPrizes();
  await run([[ada, 100]]);
  const before = chain.now();

  // A launch site fills the new chain's vault, which was never used.
  chain = await testChain();
  chain.advance(before - chain.now());
  context = contextOn(chain, city);
  context.settings.chainId = 43_114;
  const sent = vi.fn(context.chain.vault?.send);
  Object.assign(context.chain.vault ?? {}, { send: sent, weekly: undefined });
  const giver = chain.wallet();
  await chain.node.fund(giver.account.address, 6n * AVAX);
  await giver.sendTransaction({ to: context.settings.prizeVault as Hex, value: 5n * AVAX });
  await runPrizes();
  await runPrizes();
  expect(sent, 'opened once').toHaveBeenCalledTimes(1);
  await pass(SATURDAY);
  await runPrizes();
  await runPrizes();
  expect(sent, 'opened and settled').toHaveBeenCalledTimes(2);
  expect((await weeks()).map(({ status, chain_week }) => [status, chain_week])).toEqual([
    ['settled', 1],
    ['settled', 2],
    ['settled', 3],
    ['settled', 1],
  ]);
  await pass(1);
  const prizes = await prizeOf(ada);
  expect(await claim(ada.key, prizes[3])).toBe((15n * AVAX) / 10n);
  await expect(claim(ada.key, prizes[0])).rejects.toThrow('NoPrize');
});
