import { land, whyNotBuy } from '../../../../records/land/land-sale.ts';
import { blockOf } from '../../../../records/plots.ts';
import type { Town } from '../../../city/agents/adviser.ts';
import { pricesOf, registerFor } from '../../../city/land/land-register.ts';
import { type Point, worthOfLand } from '../../../city/plots/ground.ts';
import type { Player, Reading } from '../../../define.ts';

const MAX_PLOTS = 24;

/** Land in the player's neighbourhoods that the city sells, cheapest first. */
export async function landFor(call: Reading, me: Player, own: Point[]): Promise<Town['forSale']> {
  const blocks = new Set(own.map(({ x, y }) => blockOf(x, y)));
  const around = land.filter(({ x, y }) => blocks.has(blockOf(x, y)));
  if (!around.length) return [];
  const register = await registerFor(call, me, around);
  const open = around.filter((point) => !whyNotBuy([point], register));
  const offers = open.map((point) => ({
    ...point,
    price: pricesOf([point], register)[0] ?? 0,
    rise: worthOfLand(point),
  }));
  return offers.sort((one, other) => one.price - other.price).slice(0, MAX_PLOTS);
}
