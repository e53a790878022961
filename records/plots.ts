/** The map of the main city: streets, zones, blocks and squares. Used for drawing the city and for selling land. */

/** Plots per side. */
export const CN = 80;
/** The first column of the beach. The sea lies behind it. */
export const LAND = 64;
/** Plots from this column on lie on the island Zare Vurez. */
export const ISLAND = 100;
/** The block of Downtown. Wall Street's square is in its middle. */
export const DT = 40;
/** The four blocks around Downtown, which clans can't claim. */
export const WAR = [31, 39, 41, 49];
/** Columns and rows of the streets that cars and pedestrians use. */
export const LANES = [7, 15, 23, 31, 39, 47, 55, 63];

export type Zone =
  | 'sea'
  | 'industrial'
  | 'harbor'
  | 'airport'
  | 'lake'
  | 'hills'
  | 'stadium'
  | 'south'
  | 'suburbs'
  | 'downtown'
  | 'zezo'
  | 'island';

/** Zones without squares and without private land. */
export const SPECIAL: readonly Zone[] = ['sea', 'airport', 'lake', 'stadium'];

/** Superblocks: 2 × 2 blocks without streets between them, by their position in a grid of 16 plots. */
export const SBK = ['1,0', '2,0', '0,1', '1,1', '0,2', '1,3'];

const KEYS = Array.from({ length: CN * CN }, (_, index) => `${Math.floor(index / CN)},${index % CN}`);

/** The key of a plot, "x,y". Keys of the main city are precomputed. */
export function plotKey(x: number, y: number) {
  const isCity = x >= 0 && y >= 0 && x < CN && y < CN;
  return (isCity && KEYS[x * CN + y]) || `${x},${y}`;
}

/** The number of the 8 × 8 block around a plot. From the beach on, there is only one column of blocks. */
export function blockOf(x: number, y: number) {
  return Math.min(8, x >> 3) + 9 * (y >> 3);
}

export function zoneB(block: number): Zone {
  const column = block % 9;
  const row = Math.floor(block / 9);
  if (column === 8) return 'sea';
  if (row === 9) return 'industrial';
  if (column === 7) return 'harbor';
  if (column < 2 && row > 6) return 'airport';
  if (block === 10) return 'lake';
  if (column < 2) return 'hills';
  if (block === 67) return 'stadium';
  if (row > 6) return column < 4 ? 'industrial' : 'south';
  if (row < 2) return 'suburbs';
  return block === DT ? 'downtown' : 'zezo';
}

export function zoneXY(x: number, y: number) {
  return x >= ISLAND ? 'island' : zoneB(blockOf(x, y));
}

/** The superblock of a plot, if any. */
export function sbKey(x: number, y: number) {
  if (x < 0 || x >= LAND || y < 0 || y >= CN) return null;
  const key = `${x >> 4},${y >> 4}`;
  return SBK.includes(key) ? key : null;
}

/** Whether a superblock has removed the street here. */
export function sbGone(x: number, y: number) {
  const isInner = (x % 16 === 7 && y % 16 !== 15) || (y % 16 === 7 && x % 16 !== 15);
  return isInner && sbKey(x, y) !== null;
}

export function isRoad(x: number, y: number) {
  if (x < 0 || x >= LAND || y < 0 || y >= CN || (x % 8 !== 7 && y % 8 !== 7)) return false;
  const isAirfield = x < 15 && y >= 56 && y < 72 && (x === 7 || y === 63 || y === 71);
  return !isAirfield && !sbGone(x, y);
}

/** The river replaces a street. It flows to the sea along this row, between quays for pedestrians. */
export const RIVER_Y = 47;

export function isCanal(x: number, y: number) {
  return y === RIVER_Y && x >= 0 && x < LAND && x % 8 !== 7;
}

export function isBridge(x: number, y: number) {
  return y === RIVER_Y && x >= 0 && x < LAND && x % 8 === 7;
}

/** The rows where the harbour's quay replaces the beach. */
export const QUAY = { from: 34, to: 45 } as const;

export function isQuay(x: number, y: number) {
  return x >= LAND && x < LAND + 3 && y >= QUAY.from && y <= QUAY.to;
}

/** The railway replaces a street, too. It runs along this row from the airport to the sea. */
export const RAIL_Y = 71;

export function isRail(x: number, y: number) {
  return y === RAIL_Y && isRoad(x, y);
}

/** Streets cross the railway here. Next to the airport and the sea, trains run in tunnels. */
export function isLevelCrossing(x: number, y: number) {
  return isRail(x, y) && x % 8 === 7 && x > 15 && x < LAND - 1;
}

/** The middle of a block. It is a square if the block is Downtown or a clan's, and nothing is built there. */
export function maybePlaza(x: number, y: number) {
  return x % 8 === 3 && y % 8 === 3 && x < LAND && !SPECIAL.includes(zoneXY(x, y));
}

/** The AVAX Shop. */
export function isShop(x: number, y: number) {
  return x === 37 && y === 35;
}

/** The grass strips on both sides of the railway. */
export function isVerge(x: number, y: number) {
  const away = Math.abs(y - RAIL_Y);
  return x >= 15 && x < LAND && (away === 1 || away === 2);
}

/** Whether players can own this kind of land. The plot may still be a square, or taken. */
export function isLand(x: number, y: number) {
  if (x < 0 || y < 0 || x >= LAND || y >= CN) return false;
  const isNftStudio = x === 33 && y === 35;
  const isKept = isShop(x, y) || isNftStudio || isVerge(x, y);
  return !isKept && !isRoad(x, y) && !SPECIAL.includes(zoneXY(x, y));
}
