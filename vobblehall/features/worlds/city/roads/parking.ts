import { stripAt } from '../../../../map/buildings/large-buildings.ts';
import { v4Stand } from '../../../../map/buildings/standing.ts';
import { clockSeconds } from '../../../../map/clock.ts';
import { coverWithSnow, groundTile } from '../../../../map/ground/ground-tiles.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { litc } from '../../../../map/light/colours.ts';
import { CUR } from '../../../../map/light/light.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { SPR } from '../../../../map/pictures/sprites.ts';
import { tileAt } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { drawItem } from '../../../../map/shapes/items.ts';
import { bar, line, type Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { CARS } from '../../../../map/street-life/car-pictures.ts';
import { grDir } from '../../../../map/view/projection.ts';
import { LMK } from '../../../land/landmarks/registry.ts';
import { mLine, mLP } from '../plot-drawing.ts';

/** Adds car parks at the stadium, the airport and the big store. They fill and empty over the day. */
export function install() {
  LMK.set(STORE, {
    get label() {
      return isStoreOpen() ? 'ZIROZIDA · OPEN' : 'ZIROZIDA · CLOSED';
    },
    col: 'rgba(202,98,8,.95)',
    tab: '',
    title: '🛒 ZiroZida',
    get sub() {
      return `${isStoreOpen() ? 'Open until 18:00' : 'Opens at 8:00'} · owned by the city`;
    },
  });
  groundTile.after('parking', (surface, x, y, sx, sy) => {
    // The plots next to the stadium are paved, without cars.
    if (isParking(x, y) && (!isStadLot(x, y) || stadFree(x, y))) parkGround(surface, y, sx, sy);
  });
  drawItem.wrap('closed store', (draw) => (surface, code, x, y) => {
    const isEmpty = code === STORE && !isStoreOpen() && SPR.m.has(`${STORE}_closed`);
    draw(surface, isEmpty ? `${STORE}_closed` : code, x, y);
  });
  v4Stand.wrap('parked cars', (drawStanding) => (surface, x, y, sx, sy, tile) => {
    const isHandled = drawStanding(surface, x, y, sx, sy, tile);
    // The store's own picture includes its car park.
    if (!isParking(x, y) || stripAt(x, y)) return isHandled;
    drawParkedCars(surface, x, y, sx, sy);
    return true;
  });
}

/** The big store. Its picture includes parked cars, and that of the closed store doesn't. */
const STORE = 'zirozida';

/** The light changes soon after these hours, which repaints all cached pictures. */
function isStoreOpen() {
  return CUR.h >= 8 && CUR.h < 18;
}

/** The distance from the middle of the stadium, in plots. */
function distanceToStadium(x: number, y: number) {
  return Math.max(Math.abs(x - 35), Math.abs(y - 59));
}

export function isStadLot(x: number, y: number) {
  return distanceToStadium(x, y) < 4 && distanceToStadium(x, y) > 1;
}

/** Whether the stadium leaves room for cars. */
export function stadFree(x: number, y: number) {
  return distanceToStadium(x, y) > 2;
}

export function isAirLot(x: number, y: number) {
  return x > 11 && x < 15 && y > 56 && y < 63;
}

function isMMLot(x: number, y: number) {
  return tileAt(x, y)?.item === 'mm_lot';
}

export function isParking(x: number, y: number) {
  return isStadLot(x, y) || isAirLot(x, y) || isMMLot(x, y);
}

function parkGround(surface: Surface, y: number, sx: number, sy: number) {
  diamond(surface, sx, sy, 1.004);
  surface.fillStyle = mkTex().asph;
  surface.fill();
  coverWithSnow(surface);
  for (const v of [-0.5, -1 / 6, 1 / 6, 0.5])
    mLine(surface, sx, sy, 'rgba(240,240,236,.8)', 0.9, { isAlongX: false, u: [-0.42, 0.42], v });
  mLine(surface, sx, sy, 'rgba(245,197,66,.7)', 0.9, { isAlongX: true, v: 0 });
  const curb = y === 56 ? -0.5 : 0.5;
  if (y === 56 || y === 62) mLine(surface, sx, sy, '#c8c4be', 2, { isAlongX: true, v: curb });
}

const PKM = ['sedan', 'hatch', 'suv', 'pickup', 'taxi', 'sports', 'lux', 'van'];
/** Seconds that a car takes to arrive or leave. */
const ARRIVAL_SECONDS = 2.5;

/** The car in one of a plot's six parking spaces. `a` is how far it has driven in, 0 to 1. */
export function lotCar(x: number, y: number, stall: number): { m: string; a: number } | null {
  if (isStadLot(x, y)) {
    const h = hsh(7 * x + stall, 3 * y);
    return stadFree(x, y) && h >= 330 ? { m: PKM[h % 8] as string, a: 1 } : null;
  }
  const seed = 131 * x + 17 * y + stall;
  const h = hsh(seed, 5);
  const period = 110 + (h % 160);
  const phase = (clockSeconds() + 7 * h) / period;
  const cycle = Math.floor(phase);
  const since = Math.min(
    (phase - cycle) * period,
    isAirLot(x, y) ? Number.POSITIVE_INFINITY : openFor(h / 1000),
  );
  if (since <= 0 || hsh(seed, cycle) % 100 >= (isAirLot(x, y) ? 62 : 58)) return null;
  const left = (cycle + 1 - phase) * period;
  return {
    m: PKM[hsh(seed, cycle + 3) % 8] as string,
    a: Math.min(1, since / ARRIVAL_SECONDS, left / ARRIVAL_SECONDS),
  };
}

/** Seconds since a space at the store opened, or until it closes, if that is less. `late` spreads the cars, 0 to 1. */
function openFor(late: number) {
  return 3600 * Math.min(CUR.h - 8 - 1.4 * late, 18 + 0.8 * late - CUR.h);
}

function drawParkedCars(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const cars = Array.from({ length: 6 }, (_, stall) => {
    const car = lotCar(x, y, stall);
    if (!car) return [];
    const [side, facing] = stall < 3 ? [-0.24, 'pz'] : [0.24, 'nz'];
    const place = mLP(sx, sy, (stall % 3) / 3 - 1 / 3, side * (0.4 + 0.6 * car.a));
    return [{ ...car, place, facing }];
  }).flat();
  cars.sort((one, other) => one.place[1] - other.place[1]);
  for (const { m, a, place, facing } of cars) {
    surface.globalAlpha = a;
    spr(surface, `car_${m}_${grDir(facing)}`, ...place, 0.72 * CARS);
  }
  surface.globalAlpha = 1;
  if (x === 36 && y === 62) drawSign(surface, ...mLP(sx, sy, 0, 0.3));
}

function drawSign(surface: Surface, x: number, y: number) {
  line(surface, litc([60, 60, 66], 1), 1.2, [x, y], [x, y - 10]);
  bar(surface, litc([30, 79, 216], 1), x - 6, y - 22, 12, 12);
  surface.fillStyle = litc([255, 255, 255], 1);
  surface.font = '700 10px "DM Sans", sans-serif';
  surface.textAlign = 'center';
  surface.textBaseline = 'middle';
  surface.fillText('P', x, y - 15.5);
}
