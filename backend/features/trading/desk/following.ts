import type { Call } from '../../../define.ts';
import { opens } from './deal.ts';
import type { Asked, Traded } from './deals.ts';

/** Lets others do the same as a player has just done; tells how many have. */
export async function tellFollowers(call: Call, deal: Asked, { amount, qty, left }: Traded) {
  const features = Object.values(call.rules.deskFollowing);
  if (!features.length) return 0;
  const { player, symbol, action, price } = deal;
  const account = await call.one<{ value: number }>`select value from desk_accounts where player = ${player}`;
  const part = opens(deal) ? amount / (account?.value ?? amount) : qty / (qty + left.qty);
  let followed = 0;
  for (const follow of features) followed += await follow(call, { player, symbol, action, price, part });
  return followed;
}
