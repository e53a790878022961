import { isGround } from '../../../../records/buildings.ts';
import { CITY_ACCOUNT, type PlotTile } from '../../../../records/city.ts';
import { blockOf, LAND, sbKey } from '../../../../records/plots.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';

/** Another player with land in the same area. */
export interface Neighbour extends Plot {
  h: string;
  level?: number | null | undefined;
  plots: number;
  built: number;
}

/** Returns the areas where the player owns land, and the other owners there. */
export function hood() {
  const areas = new Map<string, PlotTile[]>();
  for (const tile of Object.values(ZEZO.map)) {
    if (!tile.handle || tile.handle === CITY_ACCOUNT || tile.x >= LAND) continue;
    const key = areaOf(tile);
    const area = areas.get(key);
    if (area) area.push(tile);
    else areas.set(key, [tile]);
  }
  const own = [...areas].filter(([, tiles]) => tiles.some(v3Mine));
  const tiles = own.flatMap(([, area]) => area);
  const neighbours = new Map<string, Neighbour>();
  for (const tile of tiles) {
    if (v3Mine(tile)) continue;
    const { handle: h, level, x, y } = tile;
    const neighbour = neighbours.get(h) ?? { h, level, x, y, plots: 0, built: 0 };
    neighbour.plots++;
    if (isBuilding(tile)) neighbour.built++;
    neighbours.set(h, neighbour);
  }
  return {
    areas: own.map(([key]) => key),
    nb: [...neighbours.values()].sort((one, other) => other.plots - one.plots),
    plots: tiles.length,
    built: tiles.filter(isBuilding).length,
  };
}

export function areaName(key: string) {
  return key.startsWith('b') ? `Block ${key.slice(1)}` : (SUPERBLOCKS[key] ?? 'Superblock');
}

const SUPERBLOCKS: Record<string, string> = {
  '1,0': 'Suburbs West superblock',
  '2,0': 'Suburbs East superblock',
  '0,1': 'Divo Hills North superblock',
  '1,1': 'Zezo Hall superblock',
  '0,2': 'Divo Hills South superblock',
  '1,3': 'Southwest superblock',
};

function areaOf({ x, y }: Plot) {
  return sbKey(x, y) ?? `b${blockOf(x, y)}`;
}

/** A large building only counts on its front plot. */
export function isBuilding({ item }: PlotTile) {
  return Boolean(item) && !isGround(item ?? '') && item !== 'big_part';
}
