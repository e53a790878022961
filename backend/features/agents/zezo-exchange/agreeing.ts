/** Players trade shares like anything else: only at prices that are fair to both. */
import { coinsFor } from '../../../city/coin-prices.ts';
import { noteFavours, saleSides, whyNotAgree } from '../../../city/coins/favours.ts';
import type { Call, Player, Side } from '../../../define.ts';
import type { Counter } from './shares.ts';

interface Trade {
  buyer: string;
  seller: string;
  price: number;
  qty: number;
}

/** What a trade brings both, who could as well go to the city. Neighbours keep to fair prices, and are no side. */
async function sidesOf(
  call: Call,
  { asks, gives }: Counter,
  { buyer, seller, price, qty }: Trade,
): Promise<Side[]> {
  const players = await call.all<Player>`select * from players
    where id in (${buyer}, ${seller}) and account is not null`;
  const [to, from] = [buyer, seller].map((id) => players.find((player) => player.id === id));
  if (!to || !from) return [];
  const inCoins = (korl: number) => coinsFor(call, qty * korl);
  return saleSides(
    call,
    { player: to, worth: await inCoins(asks) },
    { player: from, worth: await inCoins(gives) },
    await inCoins(price),
    true,
  );
}

/** Whether two players may trade. If so, it counts for both from now on. */
export async function agreed(call: Call, counter: Counter, trade: Trade) {
  const sides = await sidesOf(call, counter, trade);
  if (await whyNotAgree(call, ...sides)) return false;
  await noteFavours(call, ...sides);
  return true;
}

/** Nothing came of it, as the buyer couldn't pay. */
export async function neverTraded(call: Call, counter: Counter, trade: Trade) {
  const sides = await sidesOf(call, counter, trade);
  await noteFavours(call, ...sides.map(({ player, gain }) => ({ player, gain: -gain })));
}
