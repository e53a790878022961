/** Reads what players hold on the chain. */
import { formatEther, type Hex } from 'viem';
import { CityLockAbi } from '../../../contracts/abi.ts';
import { dayOf } from '../../../records/day.ts';
import { BONUS_DOLLARS } from '../../../records/wallet/bonus.ts';
import { lockBoost } from '../../../records/wallet/holdings.ts';
import { payOutRent } from '../../city/coins/rents.ts';
import { inKorl } from '../../city/economy/amounts.ts';
import { empireOf } from '../../city/empire.ts';
import { inform } from '../../city/players/notices.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import { logError } from '../../database/unavailable.ts';
import { type Call, everyWithContext, type Player, type ServerContext } from '../../define.ts';
import { onChain } from '../../on-chain.ts';
import { arrivedLately, balanceOf, readTransfers } from './transfers.ts';

const SECONDS_PER_DAY = 86_400;
/** The bytecode of a minimal proxy, with the address of the contract whose code it runs. */
const PROXY = /^0x363d3d373d3d3d363d73(.{40})5af43d82803e903d91602b57fd5bf3$/i;

export interface WalletHoldings {
  address: Hex;
  isKorl: boolean;
  /** The whole $KORL that count for the tier, after an hour in the wallet, and the rent factor for long locks. */
  hold: number;
  lockmult: number;
  /** The balances of the wallet itself. */
  korl: string;
  avax: string;
}

/** Only reads the newest locks, as each takes a request. Otherwise, a player with thousands would hold up others. */
const MAX_LOCKS = 100;

function wholeCoins(wei: bigint) {
  return Number(wei / 10n ** 18n);
}

async function locksOf({ chain, settings }: ServerContext, owner: Hex) {
  if (!settings.cityLock) return [];
  const contract = { address: settings.cityLock as Hex, abi: CityLockAbi } as const;
  const read = chain.client.readContract;
  const ids = await read({ ...contract, functionName: 'locksOfOwner', args: [owner] });
  const newest = ids.slice(-MAX_LOCKS);
  const locks = await Promise.all(
    newest.map((id) => read({ ...contract, functionName: 'locks', args: [id] })),
  );
  return locks
    .filter(([, , , , isWithdrawn]) => !isWithdrawn)
    .map(([, amount, start, end]) => ({
      amount,
      korl: wholeCoins(amount),
      days: Number(end - start) / SECONDS_PER_DAY,
      end: 1000 * Number(end),
    }));
}

/** Anyone can create such proxies, so this checks whose code they run. */
function isKorlWallet({ settings }: ServerContext, code = '0x') {
  const [, leadsTo] = PROXY.exec(code) ?? [];
  return `0x${leadsTo}`.toLowerCase() === settings.korlWallet.toLowerCase();
}

/** Reads a wallet from the chain. */
export async function readHoldings(context: ServerContext, address: Hex): Promise<WalletHoldings> {
  const found = await readBalances(context, address);
  // Otherwise, $KORL that was sent on after it was read would count for the next player, too.
  await readTransfers(context);
  return toHoldings(context, found);
}

async function readBalances(context: ServerContext, address: Hex): Promise<WalletBalances> {
  const { client } = context.chain;
  const [korl, avax, code, locks] = await Promise.all([
    balanceOf(context, address),
    client.getBalance({ address }),
    client.getCode({ address }),
    locksOf(context, address),
  ]);
  return { address, korl, avax, code, locks };
}

/** The same for several wallets. Those that can't be read have to wait for the next time. */
async function readAllHoldings(context: ServerContext, addresses: Hex[]) {
  const tries = await Promise.allSettled(addresses.map((address) => readBalances(context, address)));
  await readTransfers(context);
  const counted: WalletHoldings[] = [];
  for (const [index, attempt] of tries.entries()) {
    if (attempt.status === 'fulfilled') counted.push(await toHoldings(context, attempt.value));
    else logError(`Reading the wallet ${addresses[index]} failed, will retry:`, attempt.reason);
  }
  return counted;
}

interface WalletBalances {
  address: Hex;
  korl: bigint;
  avax: bigint;
  code: Hex | undefined;
  locks: Awaited<ReturnType<typeof locksOf>>;
}

/** Locked $KORL counts until it is withdrawn, but its boost ends with the lock. */
async function toHoldings(
  context: ServerContext,
  { address, korl, avax, code, locks }: WalletBalances,
): Promise<WalletHoldings> {
  const { treasury, cityLock, oldCityLock } = context.settings;
  const own = [treasury, cityLock, oldCityLock].map((place) => place.toLowerCase());
  const late = await context.atomic((call) => arrivedLately(call, address, own));
  return {
    address,
    isKorl: isKorlWallet(context, code),
    hold: Math.max(0, wholeCoins(locks.reduce((sum, { amount }) => sum + amount, korl)) - late),
    lockmult: lockBoost(locks, Date.now()),
    korl: formatEther(korl),
    avax: formatEther(avax),
  };
}

/** Saves what a player's wallet holds. Pays out the shops' rent first, as they have earned it at the old rate. */
export async function saveHoldings(call: Call, player: Player, { address, ...counted }: WalletHoldings) {
  const { perks: before } = await empireOf(call, player);
  const isSame = before.hold === counted.hold && before.lockmult === counted.lockmult;
  if (!isSame) await payOutRent(call, player);
  await call.all`update wallets set is_korl = ${counted.isKorl}, hold = ${counted.hold},
      korl = floor(${counted.korl}::numeric), lockmult = ${counted.lockmult}, checked_at = ${call.now},
      dollars = ${counted.korl}::numeric * coin_price('KORL', ${call.now})
        + ${counted.avax}::numeric * coin_price('AVAX', ${call.now})
    where player = ${player.id} and address = ${address}`;
}

/** Saves it for the player who has linked this wallet. Returns whether there is one. */
async function saveForOwner(call: Call, counted: WalletHoldings) {
  const player = await call.one<Player>`select players.* from players join wallets on player = players.id
    where address = ${counted.address}`;
  if (player) await saveHoldings(call, player, counted);
  return Boolean(player);
}

/** Wallets that are read concurrently. */
const BATCH_SIZE = 25;

/** Reads wallets of active players, after transfers, and while a bonus waits for AVAX, which has no events. */
export const holders = everyWithContext(3600, async (context) => {
  const linked = await context.atomic((call) => {
    const yesterday = dayOf(new Date(call.now.getTime() - 1000 * SECONDS_PER_DAY));
    return call.all<{ address: Hex }>`select address from wallets
      where player in (select player from doings where event = 'playDay' and day >= ${yesterday}::date)
        or address in (select sender from korl_moves) or address in (select receiver from korl_moves)
        or dollars >= ${BONUS_DOLLARS} and player in (select player from wallet_bonuses where paid_at is null)`;
  });
  for (let next = 0; next < linked.length; next += BATCH_SIZE) {
    const some = linked.slice(next, next + BATCH_SIZE).map(({ address }) => address);
    for (const counted of await readAllHoldings(context, some))
      await context.atomic((call) => saveForOwner(call, counted));
  }
});

interface LockEvent {
  id: bigint;
  owner: Hex;
  amount: bigint;
  /** Unix time, in seconds. */
  end: bigint;
}

/** Reads the wallet again when its owner locks or withdraws $KORL, even if the page is closed. */
async function countOwner({ args }: { args: { owner: Hex } }, context: ServerContext) {
  const counted = await readHoldings(context, args.owner.toLowerCase() as Hex);
  return async (call: Call) => ((await saveForOwner(call, counted)) ? 'counted' : 'nobody');
}

function aboutLock(id: bigint) {
  return `$KORL lock ${id}`;
}

/** Reminds players of locks, which can last for months. */
async function notifyOfLockEnd(call: Call, { id, owner, amount, end }: LockEvent) {
  const linked = await call.one<{ player: string }>`select player from wallets
    where address = ${owner.toLowerCase()}`;
  const korl = inKorl(Number(amount / 10n ** 18n));
  const text = `🔓 Your lock of ${korl} has ended. Take it back, or lock it again for a boost.`;
  const at = new Date(1000 * Number(end));
  if (linked) await inform(call, [linked.player], { about: aboutLock(id), text, screen: 'holder', at });
}

export const locking = onChain('cityLock', CityLockAbi, 'Locked', async (event, context) => {
  const count = await countOwner(event, context);
  return async (call) => {
    await notifyOfLockEnd(call, event.args);
    return count(call);
  };
});
export const unlocking = onChain('cityLock', CityLockAbi, 'Withdrawn', async (event, context) => {
  const count = await countOwner(event, context);
  return async (call) => {
    await withdrawNotices(call, aboutLock(event.args.id));
    return count(call);
  };
});
