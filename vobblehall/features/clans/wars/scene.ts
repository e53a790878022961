/** Buildings, trees and cars in the districts and around them. */
import { hsh } from '../../../map/plots/hash.ts';
import { GRID, isStreet } from './layout.ts';

/** A sprite with its position in plots. */
interface PlacedSprite {
  code: string;
  x: number;
  y: number;
  scale?: number;
}

const THEMES = [
  'office bakery coffee tree restaurant gym house bank park',
  'rowhouses house villa tree mansion flowers house fountain palace',
  'factory gasstation pawn tree supermarket police firestation school cinema',
  'casino hotel restaurant coffee tree gym bakery bank fountain',
].map((codes) => codes.split(' '));

/** Landmarks in the middle, by district. Wide ones cover all nine plots. */
const LANDMARKS = new Map([
  [6, { code: 'tradecenter', isWide: true }],
  [7, { code: 'exchange', isWide: false }],
  [10, { code: 'nasdaqtower', isWide: true }],
  [11, { code: 'korltower', isWide: false }],
]);

/** Plots of woods around the districts. */
const WOODS = 14;
const CARS = ['taxi', 'sedan', 'hatch', 'van', 'suv', 'police', 'pickup', 'sports'];
/** The distance of a lane from the middle of its street, in plots. */
const LANE = 0.19;

/** The building on a plot of a district. `lx` and `ly` go from 0 to 2. */
export function buildingAt(id: number, lx: number, ly: number): Omit<PlacedSprite, 'x' | 'y'> | undefined {
  const landmark = LANDMARKS.get(id);
  if (!landmark) {
    const theme = THEMES[(id * 7) % 4];
    return { code: theme?.[(lx * 3 + ly + id) % 9] ?? 'tree' };
  }
  if (landmark.isWide) return lx === 1 && ly === 1 ? { code: landmark.code } : undefined;
  if (lx === 2 && ly === 2) return { code: landmark.code };
  return (lx + ly) % 2 ? undefined : { code: 'tree', scale: 0.9 };
}

function spritesOn(x: number, y: number): PlacedSprite[] {
  const [middleX, middleY] = [x + 0.5, y + 0.5];
  if (Math.min(x, y) < 0 || Math.max(x, y) >= GRID) {
    const chance = hsh(x + 50, y + 50);
    if (chance % 10 > 5) return [];
    const aside = (chance % 40) / 100 - 0.2;
    const code = chance % 7 ? 'tree' : 't_pine';
    return [{ code, x: middleX + aside, y: middleY - aside, scale: 0.8 + (chance % 30) / 100 }];
  }
  if (isStreet(x, y)) return carOn(x, y);
  const id = Math.floor(y / 4) * 4 + Math.floor(x / 4) + 1;
  const building = buildingAt(id, (x - 1) % 4, (y - 1) % 4);
  return building ? [{ ...building, x: middleX, y: middleY }] : [];
}

function carOn(x: number, y: number): PlacedSprite[] {
  const chance = hsh(x + 9, 3 * y + 2);
  const isCrossing = x % 4 === 0 && y % 4 === 0;
  if (isCrossing || chance % 4) return [];
  const model = CARS[chance % CARS.length];
  const isBack = chance % 4 > 1;
  const aside = isBack ? -LANE : LANE;
  if (y % 4) return [{ code: `car_${model}_${isBack ? 'nz' : 'pz'}`, x: x + 0.5 - aside, y: y + 0.5 }];
  return [{ code: `car_${model}_${isBack ? 'nx' : 'px'}`, x: x + 0.5, y: y + 0.5 + aside }];
}

let sprites: PlacedSprite[] | undefined;

/** All sprites from back to front. Computed at the first use, to keep the page's start fast. */
export function scene() {
  sprites ??= allSprites();
  return sprites;
}

function allSprites() {
  const side = GRID + 2 * WOODS;
  return Array.from({ length: side ** 2 }, (_, index) =>
    spritesOn((index % side) - WOODS, Math.floor(index / side) - WOODS),
  )
    .flat()
    .sort((one, other) => one.x + one.y - other.x - other.y || one.x - other.x);
}
