import { CN, LAND } from '../../../../../records/plots.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import { gNoise, hsh } from '../../../../map/plots/hash.ts';
import type { Point } from '../../../../map/shapes/paint.ts';
import { HW } from '../roads/highway.ts';
import { riverAt } from '../water/river-course.ts';

/** Where the woods around the city end, in plots. */
const WOODS = { west: -10, north: -6, south: CN + 5 };

/** A village, and the length of its lanes from the middle, in plots. */
export interface Village {
  x: number;
  y: number;
  lanes: readonly [west: number, north: number, east: number, south: number];
}

export const VILLAGES: readonly Village[] = [
  { x: -24, y: 18, lanes: [4, 5, 20.5, 13] },
  { x: -30, y: 67, lanes: [12, 4, 26.5, 5] },
  { x: 14, y: -26, lanes: [17.5, 4, 5, 6] },
  { x: 46, y: -22, lanes: [32, 11, 5, 4] },
  { x: 26, y: 104, lanes: [29.5, 6, 14, 4] },
  { x: -46, y: 27, lanes: [5, 4, 22, 9] },
];
/** The distance from a village's middle to its last house, in plots. */
const VILLAGE_RADIUS = 4.5;

/** The corners of the city with its woods, in world pixels. The farthest comes first. */
export const CITY = [
  onGround(WOODS.west, WOODS.north),
  onGround(LAND + 6, WOODS.north),
  onGround(LAND + 6, WOODS.south),
  onGround(WOODS.west, WOODS.south),
] as const;

export function onGround(x: number, y: number): Point {
  return [((x - y) * TW) / 2, ((x + y) * TH) / 2];
}

/** Whether a place is open country: no city, road, water or village. */
export function isOpen(x: number, y: number) {
  if (x > LAND - 3) return false;
  if (x > WOODS.west - 1 && y > WOODS.north - 1 && y < WOODS.south + 1) return false;
  if (x > HW.x0 - 2 && x < HW.x1 + 2) return false;
  if (x < 0 && Math.abs(y - riverAt(x)) < 2) return false;
  return !isInVillage(x, y);
}

/** Whether a place is in a village or on one of its lanes. */
export function isInVillage(x: number, y: number) {
  return VILLAGES.some((village) => isPartOf(village, x, y));
}

/** Whether a lane of this village meets the highway or another village's lane here. */
export function isOnRoad(x: number, y: number, village: Village) {
  const isHighway = x > HW.x0 - 1 && x < HW.x1 + 1;
  return isHighway || VILLAGES.some((other) => other !== village && isPartOf(other, x, y));
}

function isPartOf({ lanes: [west, north, east, south], ...middle }: Village, x: number, y: number) {
  const [dx, dy] = [x - middle.x, y - middle.y];
  const isOnLane =
    (dx > -west && dx < east && Math.abs(dy - laneOffset(dx)) < 1) ||
    (dy > -north && dy < south && Math.abs(dx - laneOffset(dy)) < 1);
  return isOnLane || Math.max(Math.abs(dx), Math.abs(dy)) < VILLAGE_RADIUS;
}

/** How far a lane curves sideways at a distance from its village, in plots. */
export function laneOffset(away: number) {
  const far = Math.max(0, Math.abs(away) - VILLAGE_RADIUS);
  return 1.6 * (1 - Math.cos(far / 3.4)) * Math.sign(away);
}

export function isWood(x: number, y: number) {
  return gNoise(0.55 * x + 60, 0.55 * y + 20) > 0.52;
}

/** The side of a grid cell, in plots. Each has at most one hill. */
export const HILL_SPACING = 10;

/** The hill of a grid cell. Its position is in plots, its size in world pixels. */
export function hillAt(i: number, j: number) {
  const h = hsh(i + 60, j + 60);
  if (gNoise(1.3 * i + 30, 1.3 * j + 70) < 0.5) return;
  const x = HILL_SPACING * (i + 0.25 + (0.5 * (h % 10)) / 10);
  const y = HILL_SPACING * (j + 0.25 + (0.5 * (h % 7)) / 7);
  const isFree = [-4, 0, 4].every((dx) => [-4, 0, 4].every((dy) => isOpen(x + dx, y + dy)));
  return isFree ? { x, y, wide: 280 + (h % 9) * 15, tall: 120 + (h % 11) * 8 } : undefined;
}
