/** Tracks transfers of $KORL. */
import type { Hex } from 'viem';
import { KorlAbi } from '../../../contracts/abi.ts';
import { dayOf } from '../../../records/day.ts';
import { HOUR } from '../../../records/time.ts';
import { lastBlocksRead, recordBlockRead } from '../../city/wallet/chain-notes.ts';
import { everyWithContext, measure, type Reading, type ServerContext } from '../../define.ts';

/** Public endpoints only return about 2,000 blocks at once. Older transfers don't matter any more. */
const MAX_BLOCKS = 1900;
/** The last blocks are read again, as an endpoint's nodes may not all have their events yet. */
const REREAD_BLOCKS = 20;

/** Records new transfers, and who has used a KORL Wallet today, by sending $KORL or buying some with it. */
export async function readTransfers(context: ServerContext) {
  const { settings, chain, atomic } = context;
  if (!settings.korlToken) return;
  const sellers = [settings.korlSwap, settings.korlPool].map((place) => place.toLowerCase());
  const newest = Number(await chain.client.getBlockNumber());
  const read = (await atomic((call) => lastBlocksRead(call, settings.chainId))).get('transfers');
  const first = Math.max((read ?? newest) + 1, newest - MAX_BLOCKS);
  if (read !== undefined && first > newest) return;
  const transfers = await chain.client.getContractEvents({
    address: settings.korlToken as Hex,
    abi: KorlAbi,
    eventName: 'Transfer',
    fromBlock: BigInt(Math.max(0, read === undefined ? newest : first - REREAD_BLOCKS)),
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
    // Keeps transfers that will be read again. Otherwise, they would count twice.
    await call.all`delete from korl_moves where at <= ${new Date(call.now.getTime() - HOUR)}
      and block not between ${newest - REREAD_BLOCKS + 1} and ${newest}`;
    const senders = found.map(({ sender }) => sender);
    const buyers = found.flatMap(({ sender, receiver }) => (sellers.includes(sender) ? receiver : []));
    await call.all`insert into wallet_days (player, day, has_sent)
      select player, ${dayOf(call.now)}::date, address = any(${senders}) from wallets
      where is_korl and address = any(${[...senders, ...buyers]})
      on conflict (player, day) do update set has_sent = true where excluded.has_sent and not wallet_days.has_sent`;
    await recordBlockRead(call, settings.chainId, 'transfers', newest);
    return found.flatMap(({ sender, receiver }) => [sender, receiver]);
  });
  await updateBalances(context, places);
}

/** A wallet's balance, in the smallest unit of $KORL. */
export async function balanceOf({ chain, settings }: ServerContext, owner: Hex) {
  if (!settings.korlToken) return 0n;
  const contract = { address: settings.korlToken as Hex, abi: KorlAbi } as const;
  return chain.client.readContract({ ...contract, functionName: 'balanceOf', args: [owner] });
}

/** Updates the balances of linked wallets after a transfer. */
async function updateBalances(context: ServerContext, places: string[]) {
  const linked = await context.atomic(
    (call) => call.all<{ address: Hex }>`select address from wallets where address = any(${places})`,
  );
  for (const { address } of linked) {
    // The hourly job reads it again.
    const found = await balanceOf(context, address).catch(() => undefined);
    if (found === undefined) continue;
    const korl = String(found / 10n ** 18n);
    await context.atomic(
      (call) => call.all`update wallets set korl = ${korl}::bigint where address = ${address}`,
    );
  }
}

/** Runs often, as players may have just bought $KORL to bid at an auction that is about to end. */
export const walletUses = everyWithContext(10, readTransfers);

/** How far a wallet's balance is above its lowest in the last hour. Ignores transfers with the city's contracts. */
export async function arrivedLately(call: Reading, address: string, own: string[]) {
  const found = await call.one<{ korl: number }>`
    select coalesce(ceil(greatest(max(korl), 0) / 1e18), 0)::float8 as korl from (
      select sum(case receiver when ${address} then korl else -korl end) over (order by block desc, log desc) as korl
      from korl_moves where at > ${new Date(call.now.getTime() - HOUR)} and sender <> receiver
        and ((receiver = ${address} and sender <> all(${own})) or (sender = ${address} and receiver <> all(${own})))
    ) since`;
  return found?.korl ?? 0;
}

/** Counts days, as the city doesn't keep single transfers. */
export const daysSent = measure({
  stateEvents: ['sendFromWallet'],
  readProgress: (call, me, { since }) => call.one`select count(*) as "sendFromWallet" from wallet_days
    where player = ${me.id} and day >= ${since}::date and has_sent`,
});
