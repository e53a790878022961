/** What the city sells to the player now, by the rules that the server sells by. */
import { type LandSeeker, land, whyNotBuy } from '../../../records/land/land-sale.ts';
import { blockOf, DT, ISLAND } from '../../../records/plots.ts';
import { hasDeed } from '../../../records/wallet/deeds.ts';
import { type Plot, ZEZO } from '../state.ts';
import { tileAt } from './grid.ts';
import { v3Mine } from './identity.ts';
import { untilItChanges } from './signatures.ts';

/** What a newcomer's level allows. */
const FIRST_PLOTS = 4;

/** The code of what keeps the player from a free plot, beside its price. Guests are told what newcomers may buy. */
export function whyNotHere(plot: Plot) {
  return whyNotBuy([plot], seeker());
}

/** All free plots that the player may buy. */
export const landForSale = untilItChanges(() => land.filter((plot) => !whyNotHere(plot)));

export const seeker = untilItChanges((): LandSeeker => {
  const { me, map, dist } = ZEZO;
  const taken = new Map<number, number>();
  for (const { x, y } of Object.values(map)) taken.set(blockOf(x, y), (taken.get(blockOf(x, y)) ?? 0) + 1);
  return {
    own: Object.values(map).filter((tile) => tile.x < ISLAND && v3Mine(tile) && !hasDeed(tile.item ?? '')),
    level: me?.level ?? 1,
    mostPlots: me?.max_tiles ?? FIRST_PLOTS,
    isInDebt: (me?.balance ?? 0) < 0,
    isTaken: ({ x, y }) => tileAt(x, y) !== null,
    isLaid: ({ x, y }) => tileAt(x, y)?.item === 'road',
    districtOf(block) {
      const district = block === DT ? undefined : dist[block];
      return district && (district.tag === me?.clan?.tag ? 'own' : 'others');
    },
    takenIn: (block) => taken.get(block) ?? 0,
  };
});
