import { type Hex, parseEther } from 'viem';
import { beforeEach, expect, test, vi } from 'vitest';
import { CityLockAbi, KorlAbi, KorlSwapAbi } from '../../../contracts/abi.ts';
import { recordVisit } from '../../city/earning/doings.ts';
import type { Player } from '../../define.ts';
import { contextOn, testChain } from '../../testing/chain.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { havePlayed } from '../../testing/homes.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { holders } from './holdings.ts';
import { readTransfers, walletUses } from './transfers.ts';

const city = testCity();
let chain: Awaited<ReturnType<typeof testChain>>;
let wallet: ReturnType<typeof chain.wallet>;
let anna: Caller;

function context() {
  return contextOn(chain, city);
}

/** Reads the wallets of all players, who have to be active. */
async function countAgain(client = context().chain.client) {
  await city.atomic(async (call) => {
    for (const player of await call.all<Player>`select players.* from players join wallets on player = players.id`)
      await recordVisit(call, player);
  });
  await holders.runWithContext({ ...context(), chain: { ...context().chain, client } });
}

/** New $KORL counts after an hour. */
async function stay() {
  await countAgain();
  city.wait(1);
  await countAgain();
}

function send(from: typeof wallet, to: Hex, korl: string) {
  const transfer = { address: chain.contracts.korlToken, abi: KorlAbi, functionName: 'transfer' } as const;
  return from.writeContract({ ...transfer, args: [to, parseEther(korl)] });
}

beforeEach(async () => {
  [anna] = await city.players('@Anna');
  chain = await testChain();
  wallet = chain.wallet();
  const address = wallet.account.address.toLowerCase();
  await chain.node.fund(address as Hex, parseEther('5'));
  const linked = { player: anna.id, address, is_korl: false, dollars: 0 };
  await city.atomic((call) => call.insert('wallets', [linked]));
});

test('holding $KORL unlocks buildings, more land and higher rent while it lasts', async () => {
  await clearLand(city);
  await enrich(city, anna, 2_000_000);
  await give(city, anna, 10_000_000);
  await anna.empire_buy_land({ p_x: 40, p_y: 40 });
  const before = await anna.empire_me();
  const tower = { p_x: 40, p_y: 40, p_item: 'korltower' };
  await expect(anna.empire_build(tower)).rejects.toThrow('holder_only');

  await send(chain.wallet(chain.operator), wallet.account.address, '600000');
  await stay();
  const perks = { hold: 600_000, tier: 2, lockmult: 1 };
  expect(await anna.empire_me()).toMatchObject({ perks, max_tiles: before.max_tiles + 2 });
  await anna.empire_build(tower);
  await anna.empire_collect();
  const { rent } = await anna.empire_me();
  expect(rent).toBeGreaterThan(0);

  const { korlToken, cityLock } = chain.contracts;
  const amount = parseEther('100000');
  await wallet.writeContract({
    address: korlToken,
    abi: KorlAbi,
    functionName: 'approve',
    args: [cityLock, amount],
  });
  await wallet.writeContract({
    address: cityLock,
    abi: CityLockAbi,
    functionName: 'lock',
    args: [amount, 90n],
  });
  city.wait(24);
  // The city finds the lock on the chain.
  await context().chain.catchUp();
  const locked = await anna.empire_me();
  expect(locked.perks).toMatchObject({ ...perks, lockmult: 1.5 });
  expect(Math.abs(locked.rent - 1.5 * rent)).toBeLessThan(2);
  // The rent of that day was paid out at the old rate.
  expect(locked.ledger[0]).toEqual({ kind: 'rent', amount: rent });

  expect(await newNoticesOf(city, anna)).toEqual([]);
  city.wait(90 * 24);
  expect(await newNoticesOf(city, anna)).toEqual([
    expect.stringContaining('Your lock of 100,000 $KORL has ended. Take it back'),
  ]);

  const board = () => city.atomic((call) => call.all`select * from page.empire_holder_board`);
  expect(await board()).toEqual([{ handle: '@Anna', tier: 2 }]);

  await send(wallet, chain.contracts.treasury, '400000');
  await countAgain();
  expect((await anna.empire_me()).rent).toBe(0);
  // A tower that pays no rent can't hire.
  const job = { p_x: 40, p_y: 40, p_wage: 100 };
  await expect(anna.empire_wage_set(job)).rejects.toThrow('pays_no_rent');
  expect(await wrongBalances(city)).toEqual([]);
});

test('$KORL that moves between wallets only counts for the one that keeps it', async () => {
  const [ben] = await city.players('@Ben');
  const other = chain.wallet();
  await chain.node.fund(other.account.address, parseEther('5'));
  const address = other.account.address.toLowerCase();
  await city.atomic((call) =>
    call.insert('wallets', [{ player: ben.id, address, is_korl: false, dollars: 0 }]),
  );
  const tiers = async () => {
    await countAgain();
    return Promise.all([anna, ben].map(async (player) => (await player.empire_me()).perks?.tier));
  };
  await send(chain.wallet(chain.operator), wallet.account.address, '600000');
  await stay();
  expect(await tiers()).toEqual([2, 0]);
  // While it goes there and back, it counts for neither player.
  await send(wallet, other.account.address, '600000');
  expect(await tiers()).toEqual([0, 0]);
  await send(other, wallet.account.address, '600000');
  expect(await tiers()).toEqual([0, 0]);
  city.wait(1);
  expect(await tiers()).toEqual([2, 0]);
  await send(wallet, other.account.address, '1000');
  expect(await tiers()).toEqual([2, 0]);
});

test('only wallets with the official code are KORL Wallets', async () => {
  const isKorl = async () => {
    await countAgain();
    return (await city.atomic((call) => call.one<{ is_korl: boolean }>`select is_korl from wallets`))
      ?.is_korl;
  };
  expect(await isKorl()).toBe(true);
  const proxy = `363d3d373d3d3d363d73${chain.contracts.multicall.slice(2)}5af43d82803e903d91602b57fd5bf3`;
  const hash = await wallet.deployContract({ abi: [], bytecode: `0x3d602d80600a3d3981f3${proxy}` });
  const { contractAddress } = await wallet.getTransactionReceipt({ hash });
  await city.atomic((call) => call.all`update wallets set address = ${contractAddress}`);
  expect(await isKorl()).toBe(false);
});

test('a day on which $KORL leaves a KORL Wallet counts for the streak', async () => {
  await send(chain.wallet(chain.operator), wallet.account.address, '20');
  await countAgain();
  await walletUses.runWithContext(context());
  const used = async () => {
    const streak = await anna.empire_wallet_streak();
    return streak.signed_in && streak.used_today;
  };
  expect(await used()).toBe(false);
  await send(wallet, chain.contracts.treasury, '1');
  await walletUses.runWithContext(context());
  expect(await used()).toBe(true);
  expect(await anna.empire_wallet_streak_claim()).toMatchObject({ day: 1 });
});

test('a day on which a KORL Wallet buys $KORL counts for the streak, too', async () => {
  const swap = { address: chain.contracts.korlSwap as Hex, abi: KorlSwapAbi };
  const keeper = chain.wallet(chain.operator);
  await keeper.writeContract({ ...swap, functionName: 'setPrice', args: [parseEther('1000')] });
  await send(keeper, swap.address, '100000');
  await countAgain();
  const args = [wallet.account.address, 0n] as const;
  await wallet.writeContract({ ...swap, functionName: 'buy', args, value: parseEther('1'), gas: 300_000n });
  await walletUses.runWithContext(context());
  expect(await anna.empire_wallet_streak()).toMatchObject({ used_today: true });
  const sent = async () => {
    const { explore } = await anna.empire_quests();
    return explore.find(({ code }) => code === 'e_send')?.progress;
  };
  expect(await sent()).toBe(0);
  await send(wallet, chain.contracts.treasury, '1');
  await walletUses.runWithContext(context());
  expect(await sent()).toBe(1);
});

test("an unreadable wallet doesn't stop others from counting", async () => {
  const [mallory] = await city.players('@Mallory');
  const busy = chain.wallet().account.address.toLowerCase();
  const linked = { player: mallory.id, address: busy, is_korl: false, dollars: 0 };
  await city.atomic((call) => call.insert('wallets', [linked]));
  await send(chain.wallet(chain.operator), wallet.account.address, '200000');
  const { client } = context().chain;
  async function readContract(args: { functionName: string; args: unknown[] }) {
    if (args.functionName === 'locksOfOwner' && args.args[0] === busy) throw new Error('Too Many Requests');
    return client.readContract(args as never);
  }
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  await countAgain({ ...client, readContract } as never);
  city.wait(1);
  await countAgain({ ...client, readContract } as never);
  expect(await anna.empire_me()).toMatchObject({ perks: { hold: 200_000 } });
  expect(logged).toHaveBeenCalled();
  logged.mockRestore();
});

test('finds transfers that a node reports a block late', async () => {
  const address = wallet.account.address.toLowerCase();
  await city.atomic((call) => call.all`update wallets set is_korl = true`);
  const args = { from: address, to: `0x${'b'.repeat(40)}`, value: 1n };
  const moved = { transactionHash: '0x1', logIndex: 0, blockNumber: 100n, args };
  let newest = 100n;
  const client = {
    getBlockNumber: async () => newest,
    readContract: async () => 0n,
    getContractEvents: async ({ fromBlock }: { fromBlock: bigint }) =>
      newest > 100n && fromBlock <= 100n ? [moved] : [],
  };
  const late = { ...context(), chain: { client } } as never;
  await readTransfers(late);
  newest++;
  await readTransfers(late);
  expect(await anna.empire_wallet_streak()).toMatchObject({ used_today: true });
});

test('AVAX that has left a wallet brings no bonus, even for inactive players', async () => {
  await countAgain();
  await city.atomic(async (call) => {
    await havePlayed(call, anna.id, 8);
    await call.all`update wallets set is_korl = true`;
    await call.insert('wallet_bonuses', [
      { player: anna.id, address: wallet.account.address.toLowerCase(), since: call.now },
    ]);
  });
  await wallet.sendTransaction({ to: chain.contracts.treasury, value: parseEther('4.9'), gas: 21_000n });
  city.wait(8 * 24);
  await holders.runWithContext(context());
  const [counted] = await city.atomic(
    (call) => call.all<{ dollars: number }>`select dollars from wallets
    where player = ${anna.id}`,
  );
  expect(counted?.dollars).toBeLessThan(10);
});

test('$KORL that has stayed for an hour counts, however much else is sent on the chain', async () => {
  const operator = chain.wallet(chain.operator);
  await send(operator, wallet.account.address, '600000');
  await stay();
  for (let hour = 0; hour < 3; hour++) {
    await send(operator, chain.contracts.treasury, '1');
    city.wait(1.1);
    await countAgain();
    expect((await anna.empire_me()).perks?.tier).toBe(2);
  }
});
