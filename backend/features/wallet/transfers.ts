/** Follows $KORL from wallet to wallet. */
import type { Hex } from 'viem';
import { KorlAbi } from '../../../contracts/abi.ts';
import { dayOf } from '../../../records/day.ts';
import { HOUR } from '../../../records/time.ts';
import { noteRead, readUpTo } from '../../city/wallet/chain-notes.ts';
import { everyRound, measure, type Reading, type ServerContext } from '../../define.ts';

/** Public endpoints answer for about 2,000 blocks at once; what is older than that was another day's. */
const MOST_BLOCKS = 1900;
/** One of their nodes may know a block whose events another doesn't have yet, so the last ones are read again. */
const AGAIN = 20;

/**
 * Notes what has moved since the last time, and who has used a KORL Wallet today: $KORL has left it, or was bought with it.
 */
export async function readTransfers(context: ServerContext) {
  const { settings, chain, atomic } = context;
  if (!settings.korlToken) return;
  const sellers = [settings.korlSwap, settings.korlPool].map((place) => place.toLowerCase());
  const newest = Number(await chain.client.getBlockNumber());
  const read = (await atomic((call) => readUpTo(call, settings.chainId))).get('transfers');
  const first = Math.max((read ?? newest) + 1, newest - MOST_BLOCKS);
  if (read !== undefined && first > newest) return;
  const transfers = await chain.client.getContractEvents({
    address: settings.korlToken as Hex,
    abi: KorlAbi,
    eventName: 'Transfer',
    fromBlock: BigInt(Math.max(0, read === undefined ? newest : first - AGAIN)),
    toBlock: BigInt(newest),
    strict: true,
  });
  const moves = transfers.map(({ transactionHash: tx, logIndex: log, blockNumber, args }) => ({
    tx,
    log,
    block: Number(blockNumber),
    sender: args.from.toLowerCase(),
    receiver: args.to.toLowerCase(),
    korl: String(args.value),
  }));
  const places = await atomic(async (call) => {
    const found = await call.all<{
      sender: string;
      receiver: string;
    }>`insert into korl_moves (tx, log, block, at, sender, receiver, korl)
      select tx, log, block, ${call.now}, sender, receiver, korl
      from json_populate_recordset(null::korl_moves, ${JSON.stringify(moves)}) on conflict do nothing
      returning sender, receiver`;
    // What will be read again stays known, or it would count as moved again.
    await call.all`delete from korl_moves where at <= ${new Date(call.now.getTime() - HOUR)}
      and block not between ${newest - AGAIN + 1} and ${newest}`;
    const senders = found.map(({ sender }) => sender);
    const buyers = found.flatMap(({ sender, receiver }) => (sellers.includes(sender) ? receiver : []));
    await call.all`insert into wallet_days (player, day, has_sent)
      select player, ${dayOf(call.now)}::date, address = any(${senders}) from wallets
      where is_korl and address = any(${[...senders, ...buyers]})
      on conflict (player, day) do update set has_sent = true where excluded.has_sent and not wallet_days.has_sent`;
    await noteRead(call, settings.chainId, 'transfers', newest);
    return found.flatMap(({ sender, receiver }) => [sender, receiver]);
  });
  await countMoved(context, places);
}

/** What is in a wallet, in the smallest parts of $KORL. */
export async function balanceOf({ chain, settings }: ServerContext, owner: Hex) {
  if (!settings.korlToken) return 0n;
  const contract = { address: settings.korlToken as Hex, abi: KorlAbi } as const;
  return chain.client.readContract({ ...contract, functionName: 'balanceOf', args: [owner] });
}

/** Keeps up to date what linked wallets can pay. */
async function countMoved(context: ServerContext, places: string[]) {
  const linked = await context.atomic(
    (call) => call.all<{ address: Hex }>`select address from wallets where address = any(${places})`,
  );
  for (const { address } of linked) {
    // The hourly count reads it again.
    const found = await balanceOf(context, address).catch(() => undefined);
    if (found === undefined) continue;
    const korl = String(found / 10n ** 18n);
    await context.atomic(
      (call) => call.all`update wallets set korl = ${korl}::bigint where address = ${address}`,
    );
  }
}

/** Often: whoever has just bought $KORL for an auction bids before it ends. */
export const walletUses = everyRound(10, readTransfers);

/**
 * How much more whole $KORL a wallet has than it had at its emptiest within the last hour. What it locks stays its
 * own, and what the city gives comes from nobody else.
 */
export async function arrivedLately(call: Reading, address: string, own: string[]) {
  const found = await call.one<{ korl: number }>`
    select coalesce(ceil(greatest(max(korl), 0) / 1e18), 0)::float8 as korl from (
      select sum(case receiver when ${address} then korl else -korl end) over (order by block desc, log desc) as korl
      from korl_moves where at > ${new Date(call.now.getTime() - HOUR)} and sender <> receiver
        and ((receiver = ${address} and sender <> all(${own})) or (sender = ${address} and receiver <> all(${own})))
    ) since`;
  return found?.korl ?? 0;
}

/** Days are what the city keeps of what a wallet has sent. */
export const daysSent = measure({
  tells: ['sendFromWallet'],
  look: (call, me, { since }) => call.one`select count(*) as "sendFromWallet" from wallet_days
    where player = ${me.id} and day >= ${since}::date and has_sent`,
});
