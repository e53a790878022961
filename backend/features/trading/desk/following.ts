import type { Call } from '../../../define.ts';
import { opens } from './deal.ts';
import type { DealRequest, StoredDeal } from './deals.ts';

/** Lets features react to trades, such as by copying them. Returns how many players will follow. */
export async function notifyFollowers(call: Call, requests: DealRequest[], results: (StoredDeal | string)[]) {
  const features = Object.values(call.rules.deskFollowing);
  const players = requests
    .filter((_, index) => typeof results[index] === 'object')
    .map(({ player }) => player);
  if (!features.length || !players.length) return 0;
  const accounts = await call.all<{ player: string; value: number }>`select player, value from desk_accounts
    where player = any(${players})`;
  const values = new Map(accounts.map(({ player, value }) => [player, value]));
  const deals = requests.flatMap((deal, index) => {
    const result = results[index];
    if (typeof result !== 'object') return [];
    const { player, symbol, action, price } = deal;
    const { amount, qty, left } = result;
    const part = opens(deal) ? amount / (values.get(player) ?? amount) : qty / (qty + left.qty);
    return [{ player, symbol, action, price, part }];
  });
  let followers = 0;
  for (const follow of features) followers += await follow(call, deals);
  return followers;
}
