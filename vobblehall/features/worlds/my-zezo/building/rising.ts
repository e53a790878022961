import type { MyZezoCell } from '../../../../../records/worlds/my-zezo/city.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { CUR } from '../../../../map/light/light.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { drawBuilding, heightOf } from '../pictures.ts';
import { land } from '../places.ts';
import { keyOf, mcMap, type Tile } from '../state.ts';

/** How long a new building bounces, in milliseconds. */
const BOUNCE_MS = 300;
/** How long it is drawn as a moving object, until the cached pictures show it. */
const ANIMATION_MS = 520;
const DUST_MS = 480;

/** The tiles that are still animated, by `keyOf`. */
const changed = new Map<string, { tile: Tile; at: number; isSettled: boolean }>();

/** Starts the animation of tiles that were built on or cleared. */
export function animateTiles(tiles: readonly Tile[]) {
  const at = performance.now();
  for (const tile of tiles) changed.set(keyOf(...tile), { tile, at, isSettled: false });
}

/** Whether a building still bounces. Cached pictures leave it out. */
export function isBouncing(x: number, y: number) {
  const found = changed.get(keyOf(x, y));
  return found !== undefined && !found.isSettled;
}

/** Returns the tiles whose buildings have stopped bouncing since the last call. */
export function settled(): Tile[] {
  const now = performance.now();
  const done = [...changed.values()].filter(({ at, isSettled }) => !isSettled && now - at > BOUNCE_MS);
  for (const one of done) one.isSettled = true;
  for (const [key, { at }] of changed) if (now - at > ANIMATION_MS) changed.delete(key);
  return done.map(({ tile }) => tile);
}

export function risingBuildings(): Moving[] {
  const now = performance.now();
  return [...changed.values()].flatMap(({ tile, at }) => {
    const cell = mcMap().get(keyOf(...tile));
    const time = now - at;
    const dust = land().moverAt(tile, (surface, x, y) => drawDust(surface, x, y, time / DUST_MS), {
      nearer: 0.4,
      height: 40,
    });
    if (!cell || cell[2] === 'road') return time < DUST_MS ? [dust] : [];
    const building = land().moverAt(
      tile,
      (surface, x, y) => drawBouncing(surface, cell, x, y, time / BOUNCE_MS),
      {
        height: heightOf(cell[2]),
      },
    );
    return time < DUST_MS ? [building, dust] : [building];
  });
}

function drawBouncing(surface: Surface, cell: MyZezoCell, x: number, y: number, share: number) {
  if (share >= 1) return drawBuilding(surface, cell, x, y);
  const stretch = 1 - 0.55 * Math.exp(-5 * share) * Math.cos(9 * share);
  surface.save();
  surface.translate(x, y);
  surface.scale(1 + 0.3 * (1 - stretch) + 0.001, stretch);
  surface.translate(-x, -y);
  drawBuilding(surface, cell, x, y);
  surface.restore();
}

function drawDust(surface: Surface, x: number, y: number, share: number) {
  const light = Math.round(235 - 130 * CUR.night);
  const colour = `rgba(${light},${light - 10},${light - 30},${(0.5 * (1 - share)).toFixed(2)})`;
  for (let puff = 0; puff < 9; puff++) {
    const angle = (puff / 9) * 2 * Math.PI + 0.4;
    const out = 18 + 16 * Math.sqrt(share);
    const size = 2.5 + 4 * share;
    spot(
      surface,
      colour,
      x + out * Math.cos(angle),
      y + 0.5 * out * Math.sin(angle) - 5 * share,
      size,
      0.8 * size,
    );
  }
}
