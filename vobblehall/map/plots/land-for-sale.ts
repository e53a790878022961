/** What the city sells to the player, by the same rules as the server. */
import type { PlotTile } from '../../../records/city.ts';
import { type LandBuyer, land, whyNotBuy, whyNotTakeOver } from '../../../records/land/land-sale.ts';
import { blockOf, DT, ISLAND } from '../../../records/plots.ts';
import { hasDeed } from '../../../records/wallet/deeds.ts';
import { whyNotOnIsland } from '../../../records/worlds/island.ts';
import { type Plot, ZEZO } from '../state.ts';
import { tileAt } from './grid.ts';
import { myKey } from './identity.ts';
import { cachedPerCity } from './signatures.ts';

const FIRST_PLOTS = 4;

/** The code of the reason why the player can't buy a free plot, apart from its price. */
export function whyNotHere(plot: Plot) {
  return whyNotBuy([plot], landBuyer());
}

export const landForSale = cachedPerCity(() => land.filter((plot) => !whyNotHere(plot)));

export const landBuyer = cachedPerCity((): LandBuyer => {
  const { me, map } = ZEZO;
  const owned = new Map<number, number>();
  for (const { x, y } of Object.values(map)) owned.set(blockOf(x, y), (owned.get(blockOf(x, y)) ?? 0) + 1);
  return {
    own: landOf(myKey()),
    level: me?.level ?? 1,
    mostPlots: me?.max_tiles ?? FIRST_PLOTS,
    isInDebt: (me?.balance ?? 0) < 0,
    isTaken: ({ x, y }) => tileAt(x, y) !== null,
    isLaid: ({ x, y }) => tileAt(x, y)?.item === 'road',
    districtOf: (block) => districtFor(me?.clan?.tag, block),
    takenIn: (block) => owned.get(block) ?? 0,
  };
});

/** What the map shows of another player as a buyer. Only the server knows how many plots they may own. */
export function landBuyerOf(handle: string): LandBuyer {
  if (handle.toLowerCase() === myKey()) return landBuyer();
  const own = landOf(handle.toLowerCase());
  const [first] = own;
  return {
    ...landBuyer(),
    own,
    level: first?.level ?? Number.POSITIVE_INFINITY,
    mostPlots: Number.POSITIVE_INFINITY,
    isInDebt: Boolean(first?.debt),
    districtOf: (block) => (first ? districtFor(first.clan, block) : undefined),
  };
}

function landOf(key: string, isOnIsland = false) {
  const isOwn = ({ x, handle, item }: PlotTile) =>
    x >= ISLAND === isOnIsland && Boolean(key) && handle?.toLowerCase() === key && !hasDeed(item ?? '');
  return Object.values(ZEZO.map).filter(isOwn);
}

/** The code of the reason why the player can't buy land with an owner, or on Zare Vurez, apart from its price. */
export function whyNotOwn(plots: readonly Plot[]) {
  if (!plots.some(({ x }) => x >= ISLAND)) return whyNotTakeOver(plots, landBuyer());
  return whyNotOnIsland(plots, { owned: landOf(myKey(), true), ordered: [] }, landBuyer());
}

function districtFor(tag: string | null | undefined, block: number) {
  const district = block === DT ? undefined : ZEZO.dist[block];
  return district && (district.tag === tag ? 'own' : 'others');
}
