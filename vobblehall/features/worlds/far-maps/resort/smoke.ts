import { XLOTS } from '../../../../../records/worlds/far-maps/layout.ts';
import { glowImg } from '../../../../map/light/glow.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { ZEZO } from '../../../../map/state.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { middleOf } from '../buildings.ts';
import { xP } from '../places.ts';
import { xOwn } from '../state.ts';
import { HUTS } from './places.ts';

const PUFFS = 6;
/** Seconds until a puff is gone. */
const PUFF_SECONDS = 6;
/** The zoom from which smoke is visible. */
const SMOKE_FROM_ZOOM = 0.35;
/** The end of each chimney, in world pixels from the middle of the building. */
const CHIMNEYS = new Map<string, Point>([
  ['chalet', [26, -77]],
  ['lodge', [39, -70]],
]);
const HUT: Point = [-2, -36];

export function drawSmoke(surface: Surface, view: View) {
  if (ZEZO.lq || view.zoom < SMOKE_FROM_ZOOM) return;
  for (const [u, v] of HUTS) rise(surface, view, xP(u, v), HUT, 0.7);
  for (const lot of XLOTS) {
    const chimney = CHIMNEYS.get(xOwn('snow', lot.slot)?.code ?? '');
    if (chimney) rise(surface, view, xP(...middleOf(lot)), chimney, 1);
  }
}

function rise(surface: Surface, view: View, [x, y]: Point, [aside, up]: Point, size: number) {
  if (!isVisible(view, x, y)) return;
  const puffs = glowImg(190, 202, 222);
  for (let puff = 0; puff < PUFFS; puff++) {
    const risen = (view.seconds / PUFF_SECONDS + puff / PUFFS + x / 700) % 1;
    const drift = 22 * risen ** 1.4 + 2 * Math.sin(5 * risen + x);
    const wide = size * (13 + 36 * risen);
    surface.globalAlpha = (1 - 0.6 * CUR.night) * (1 - risen) * Math.min(1, 8 * risen);
    const [left, top] = [x + aside + size * drift - wide / 2, y + up - 44 * size * risen - wide / 2];
    surface.drawImage(puffs, left, top, wide, wide);
  }
  surface.globalAlpha = 1;
}
