import { beside, isFree, whyNotBuy } from '../../../../records/land-sale.ts';
import { isLand } from '../../../../records/plots.ts';
import type { OwnPlot, Town } from '../../../city/agents/adviser.ts';
import { keyOf, type Point } from '../../../city/ground.ts';
import { pricesOf, registerFor } from '../../../city/land/land-register.ts';
import type { Player, Reading } from '../../../define.ts';

/** As many as an adviser looks at in an afternoon. */
const MOST = 24;

/** Land next to a player's own that the city would sell them, the cheapest first. */
export async function landFor(call: Reading, me: Player, own: OwnPlot[]): Promise<Town['forSale']> {
  const around = new Map<string, Point>();
  for (const side of own.flatMap(beside)) if (isLand(side.x, side.y)) around.set(keyOf(side), side);
  if (!around.size) return [];
  const register = await registerFor(call, me, [...around.values()]);
  const open = [...around.values()].filter(
    (point) => isFree(point, register) && !whyNotBuy([point], register),
  );
  const offers = open.map((point) => ({ ...point, price: pricesOf([point], register)[0] ?? 0 }));
  return offers.sort((one, other) => one.price - other.price).slice(0, MOST);
}
