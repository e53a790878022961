import { landPrice } from '../../../records/land/land-price.ts';
import { land } from '../../../records/land/land-sale.ts';
import { CN, ISLAND } from '../../../records/plots.ts';
import type { Player, Reading } from '../../define.ts';
import { ordinanceOf } from '../hall/ordinance.ts';

/** An estimate from the player's most valuable plot. Null without land in the city. */
export async function nextPlotPrice(call: Reading, { id }: Player, { tiles }: { tiles: number }) {
  const stats = await call.one<{ dearest: number | null; owned: number }>`select
    (select max(land) from plots where owner = ${id} and x < ${ISLAND}) as dearest,
    (select count(*) from plots where x < ${CN}) as owned`;
  if (!stats?.dearest) return null;
  const cheapLand = Boolean((await ordinanceOf(call)).land);
  return landPrice(stats.dearest, { plotsOwned: tiles, free: 1 - stats.owned / land.length, cheapLand });
}
