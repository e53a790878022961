import type { Hex } from 'viem';
import { KorlAbi } from '../../../contracts/abi.ts';
import { dayOf } from '../../../records/day.ts';
import { everyRound } from '../../define.ts';

/** Public endpoints answer for about 2,000 blocks at once; what is older than that was another day's. */
const MOST_BLOCKS = 1900;

/** Notes who has used a KORL Wallet today: $KORL has left it, in a send or a swap. */
export const walletUses = everyRound(60, async ({ settings, chain, atomic }) => {
  if (!settings.korlToken) return;
  const newest = Number(await chain.client.getBlockNumber());
  const read = await atomic((call) => call.one<{ up_to: number }>`select up_to from chain_read`);
  const first = Math.max((read?.up_to ?? newest) + 1, newest - MOST_BLOCKS);
  if (read && first > newest) return;
  const transfers = await chain.client.getContractEvents({
    address: settings.korlToken as Hex,
    abi: KorlAbi,
    eventName: 'Transfer',
    fromBlock: BigInt(Math.min(first, newest)),
    toBlock: BigInt(newest),
    strict: true,
  });
  const senders = [...new Set(transfers.map(({ args }) => args.from.toLowerCase()))];
  await atomic(async (call) => {
    await call.all`insert into wallet_days (player, day) select player, ${dayOf(call.now)}::date from wallets
      where is_korl and address = any(${senders}) on conflict do nothing`;
    await call.all`delete from chain_read`;
    await call.all`insert into chain_read values (${newest})`;
  });
});
